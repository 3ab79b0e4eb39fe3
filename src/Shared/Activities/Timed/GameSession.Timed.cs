namespace MORV.Shared;

/// <summary>The player's timed activities.</summary>
public sealed partial class GameSession
{
    private MORVClientActivityState? m_activityState;

    /// <summary>An answer has changed activities.</summary>
    public event Action? OnActivitiesRefreshed;

    public ActivitySettings ActivitySettings => Settings<ActivitySettings>(ActivitySettings.DefaultTID);

    public ActivitySaveDataContainer ActivitySaveData => Container<ActivitySaveDataContainer>();

    /// <summary>It outlives every load of the player's data.</summary>
    public MORVClientActivityState ActivityState
    {
        get
        {
            if (m_activityState is null)
                InitializeActivities();
            return m_activityState!;
        }
    }

    /// <summary>Each depth of the halls opens the next.</summary>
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
