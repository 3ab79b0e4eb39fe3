namespace MORV.Shared;

/// <summary>The player's dungeons.</summary>
public sealed partial class GameSession
{
    public event Action? OnDungeonsUpdated;

    public DungeonSettings DungeonSettings => Settings<DungeonSettings>(DungeonSettings.DefaultTID);

    public DungeonSaveDataContainer DungeonSaveData => Container<DungeonSaveDataContainer>();

    /// <summary>The current rune set of the rotating dungeons; 0 for none.</summary>
    public int CurrentDungeonRuneSetTID => GetDungeonRuneSetTID(UtcNow);

    public DateTime DungeonsResetTime => DungeonSaveData.DungeonsResetTime;

    /// <summary>Negative once the reset is due.</summary>
    public float SecondsUntilDungeonsReset => (float)(DungeonsResetTime - UtcNow).TotalSeconds;

    /// <inheritdoc cref="CurrentDungeonRuneSetTID"/>
    public int GetDungeonRuneSetTID(DateTime utcTime) =>
        Switches.CSRRuneSetTID is not tid.NULL and var wished ? wished : DungeonSettings.GetCurrentRuneSet(utcTime);

    public DungeonGroupSaveData? GetDungeonGroupSaveData(DungeonTemplate template) => DungeonSaveData.GetDungeonGroupSaveData(template);

    /// <summary>Returns how many of the day's attempts are left, or -1 if there is no record of them.</summary>
    public int GetStandardAttemptsRemainingForDungeon(DungeonTemplate template) =>
        DungeonSaveData.GetStandardAttemptsRemainingForDungeon(template);

    /// <inheritdoc cref="DungeonSaveDataContainer.GetStandardOrBonusAttemptsRemainingForDungeon"/>
    public int GetStandardOrBonusAttemptsRemainingForDungeon(DungeonTemplate template) =>
        DungeonSaveData.GetStandardOrBonusAttemptsRemainingForDungeon(template, UtcNow);

    public bool IsDungeonDifficultyLevelUnlocked(DungeonTemplate template, int difficultyLevel) =>
        DungeonSaveData.IsDungeonDifficultyLevelUnlocked(template, difficultyLevel);

    public bool IsDungeonDifficultyLevelAutoWinnable(DungeonTemplate template, int difficultyLevel) =>
        DungeonSaveData.IsDungeonDifficultyLevelAutoWinnable(template, difficultyLevel);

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
