namespace MORV.Shared;

/// <summary>The player's dungeons.</summary>
public sealed partial class GameSession
{
    public event Action? OnDungeonsUpdated;

    public DungeonSaveDataContainer DungeonSaveData => Container<DungeonSaveDataContainer>();

    public DateTime DungeonsResetTime => TimeHelpers.DateTimeForUnixSeconds(DungeonSaveData.m_resetTimeSeconds);

    /// <summary>Below 0 once it is due.</summary>
    public float SecondsUntilDungeonsReset => (float)(DungeonsResetTime - UtcNow).TotalSeconds;

    public DungeonGroupSaveData? GetDungeonGroupSaveData(DungeonTemplate template) =>
        DungeonSaveData.GetDungeonGroupSaveDataByGroupID(template.m_groupID);

    /// <summary>-1 when nothing counts them.</summary>
    public int GetStandardAttemptsRemainingForDungeon(DungeonTemplate template) =>
        template.m_type?.GetStandardAttemptsRemaining(template, DungeonSaveData) ?? -1;

    /// <summary>Bought attempts come first, and count also on days when the dungeon is closed.</summary>
    public int GetStandardOrBonusAttemptsRemainingForDungeon(DungeonTemplate template) => GetDungeonGroupSaveData(template) switch
    {
        _ when template.m_type is null => -1,
        { m_bonusAttemptsRemaining: > 0 and var bought } => bought,
        not null when template.ScheduleAllowsEntry(UtcNow) => GetStandardAttemptsRemainingForDungeon(template),
        _ => 0,
    };

    public bool IsDungeonDifficultyLevelUnlocked(DungeonTemplate template, int difficultyLevel) =>
        difficultyLevel <= (GetDungeonGroupSaveData(template)?.m_highestUnlockedDifficultyLevel ?? 0);

    public bool IsDungeonDifficultyLevelAutoWinnable(DungeonTemplate template, int difficultyLevel) =>
        GetDungeonGroupSaveData(template)?.m_autoWinnableDifficultyLevels.Contains(difficultyLevel) ?? false;

    public void DungeonsUpdated() => Raise(OnDungeonsUpdated);

    public void UpdateDungeons(DungeonModifications? mods)
    {
        if (mods is not { HasModifications: true })
            return;
        foreach (var mod in mods.Mods)
            mod?.ApplyModification(DungeonSaveData);
        DungeonsUpdated();
    }
}
