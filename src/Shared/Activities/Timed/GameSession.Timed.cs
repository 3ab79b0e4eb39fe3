namespace MORV.Shared;

/// <summary>The player's timed activities.</summary>
public sealed partial class GameSession
{
    public ActivitySettings ActivitySettings => Settings<ActivitySettings>(ActivitySettings.DefaultTID);

    public ActivitySaveDataContainer ActivitySaveData => Container<ActivitySaveDataContainer>();

    public bool IsTwilightHallsDifficultyLevelUnlocked(int difficultyLevel) =>
        difficultyLevel <= ActivitySaveData.m_highestCompletedTwilightHallsDifficulty + 1;

    public void UpdateActivities(ActivityModifications? mods) => mods?.Apply(ActivitySaveData);
}
