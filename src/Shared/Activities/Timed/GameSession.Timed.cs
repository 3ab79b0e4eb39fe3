namespace MORV.Shared;

/// <summary>The player's timed activities.</summary>
public sealed partial class GameSession
{
    private MORVClientActivityState? m_activityState;

    /// <summary>Raised after an answer has changed activities.</summary>
    public event Action? OnActivitiesRefreshed;

    public ActivitySettings ActivitySettings => Settings<ActivitySettings>(ActivitySettings.DefaultTID);

    public ActivitySaveDataContainer ActivitySaveData => Container<ActivitySaveDataContainer>();

    /// <summary>The state of the activities. The same object is kept when the player's data is reloaded.</summary>
    public MORVClientActivityState ActivityState
    {
        get
        {
            if (m_activityState is null)
                InitializeActivities();
            return m_activityState!;
        }
    }

    /// <summary>Whether a difficulty level of the halls is unlocked. Each level unlocks the next one.</summary>
    public bool IsTwilightHallsDifficultyLevelUnlocked(TwilightHallsActivityTemplate? template, int difficultyLevel) =>
        template is not null && ActivitySaveData.IsTwilightHallsDifficultyLevelUnlocked(difficultyLevel);

    public void InitializeActivities() => (m_activityState ??= new(this)).InitializeState(ActivitySaveData);

    public void UpdateActivities(ActivityModifications? mods)
    {
        if (mods is null)
            return;
        mods.Apply(ActivityState);
        Raise(OnActivitiesRefreshed);
    }
}
