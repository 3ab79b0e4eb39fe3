namespace MORV.Client;

/// <summary>Adds what a particular kind of dungeon shows in the row of a level. It is a component of the row's object.</summary>
public abstract class DungeonDifficultyLevelExtension : Component
{
    /// <summary>Null for kinds without runes.</summary>
    public virtual DungeonRuneSet? RuneSet => null;

    protected DungeonDifficultyLevelEntry DifficultyLevelEntry => Owner.Get<DungeonDifficultyLevelEntry>()!;

    public abstract void OnInit(DungeonTemplate dungeonTemplate, DungeonDifficultyLevelTemplate? difficultyTemplate);

    /// <returns>A special layout for the enemy of that level, or 0 for the usual one.</returns>
    public virtual int GetEnemeyEntryOverride(int difficultyLevel) => tid.NULL;

    protected static List<DisplayInfo> GetRewards(DungeonDifficultyLevelTemplate level) =>
        AccountingHelpers.GetDisplayInfos(Session, level.GetCombatWinRewardSKUs(new EventParticipant(Session)));
}
