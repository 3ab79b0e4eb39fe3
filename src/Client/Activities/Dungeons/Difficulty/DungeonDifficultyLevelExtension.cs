namespace MORV.Client;

/// <summary>What a kind of dungeon adds to the row of a level. It lies on the row's object.</summary>
public abstract class DungeonDifficultyLevelExtension : Component
{
    /// <summary>Null for kinds without runes.</summary>
    public virtual DungeonRuneSet? RuneSet => null;

    protected DungeonDifficultyLevelEntry DifficultyLevelEntry => Owner.Get<DungeonDifficultyLevelEntry>()!;

    public abstract void OnInit(DungeonTemplate dungeonTemplate, DungeonDifficultyLevelTemplate? difficultyTemplate);

    /// <returns>A layout for the enemy of that level; 0: the usual one.</returns>
    public virtual int GetEnemeyEntryOverride(int difficultyLevel) => tid.NULL;

    protected static List<DisplayInfo> GetRewards(DungeonDifficultyLevelTemplate level) =>
        AccountingHelpers.GetDisplayInfos(Session, level.GetCombatWinRewardSKUs(new EventParticipant(Session)));
}
