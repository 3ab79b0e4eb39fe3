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

    public void InitializeActivities() => (m_activityState ??= new(this)).InitializeState(ActivitySaveData);

    public void UpdateActivities(ActivityModifications? mods)
    {
        if (mods is null)
            return;
        mods.Apply(ActivityState);
        Raise(OnActivitiesRefreshed);
    }
}
