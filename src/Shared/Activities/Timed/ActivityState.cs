namespace MORV.Shared;

/// <summary>All activities of one player, and the events that concern them.</summary>
public abstract class ActivityState
{
    private readonly List<ActivityInstance> m_activities = [];
    private readonly Dictionary<ActivityInstance, Dictionary<Delegate, Action<EventData>>> m_eventWrappers = [];

    /// <summary>The activities, in the order in which they were added.</summary>
    public IReadOnlyList<ActivityInstance> Activities => m_activities;

    /// <summary>
    /// Provides the events for which activities can register. Null in every session, because the service counts progress without it.
    /// </summary>
    public abstract EventDispatcher? EventDispatcher { get; }

    public abstract EventParticipant GetEventParticipant();

    public abstract ActivityTemplate? LoadTemplate(int activityTID);

    public ActivityInstance? GetActivity(int activityTID) => m_activities.Find(activity => activity.TID == activityTID);

    /// <summary>Returns the first activity whose template is of this class.</summary>
    public ActivityInstance? GetActivity<TTemplate>() where TTemplate : ActivityTemplate =>
        m_activities.Find(activity => activity.Template is TTemplate);

    public void GetActivities<TTemplate, TInstance>(List<TInstance> list) where TTemplate : ActivityTemplate where TInstance : ActivityInstance
    {
        list.Clear();
        list.AddRange(m_activities.OfType<TInstance>().Where(activity => activity.Template is TTemplate));
    }

    /// <summary>Returns null if the record's activity no longer exists in the content.</summary>
    public ActivityInstance? CreateInstance(IActivitySaveData? saveData)
    {
        if (saveData is null || LoadTemplate(saveData.TID) is not { } template || CreateInstanceInternal(template, saveData) is not { } instance)
            return null;
        m_activities.Add(instance);
        return instance;
    }

    public bool StartActivity(ActivityInstance? instance, long endTime)
    {
        if (instance is null || !StartActivityInternal(instance.TID, endTime))
            return false;
        instance.OnActivityStarted(this);
        return true;
    }

    public bool EndActivity(ActivityInstance? instance)
    {
        if (instance is null || !EndActivityInternal(instance.TID))
            return false;
        instance.OnActivityEnded(this);
        return true;
    }

    /// <summary>Calls back for all events of a class. The same callback is registered only once for each activity.</summary>
    [PublicAPI]
    public void RegisterEvent<T>(ActivityInstance instance, Action<ActivityState, ActivityInstance, T?> callback) where T : EventData
    {
        if (EventDispatcher is null)
            return;
        if (!m_eventWrappers.TryGetValue(instance, out var wrappers))
            m_eventWrappers[instance] = wrappers = [];
        if (wrappers.TryAdd(callback, eventData => callback(this, instance, eventData as T)))
            EventDispatcher.RegisterEvent(typeof(T), wrappers[callback]);
    }

    [PublicAPI]
    public void UnregisterEvent<T>(ActivityInstance instance, Action<ActivityState, ActivityInstance, T?> callback) where T : EventData
    {
        if (EventDispatcher is not null && m_eventWrappers.GetValueOrDefault(instance)?.Remove(callback, out var wrapper) == true)
            EventDispatcher.UnregisterEvent(typeof(T), wrapper);
    }

    /// <summary>Removes all activities, because the player's data is about to be reloaded.</summary>
    public void Clear()
    {
        foreach (var activity in m_activities)
            activity.UnregisterEvents(this);
        m_activities.Clear();
        m_eventWrappers.Clear();
    }

    protected abstract ActivityInstance? CreateInstanceInternal(ActivityTemplate template, IActivitySaveData saveData);

    /// <returns>Null if the activity already has a record.</returns>
    protected abstract IActivitySaveData? AddActivityData(int activityTID);

    protected abstract bool StartActivityInternal(int activityTID, long endTime);

    protected abstract bool EndActivityInternal(int activityTID);

    protected abstract bool UpdateActivityProgress(int activityTID, int progress);

    protected abstract void UpdateActivityCompletion(int activityTID, bool completed);

    protected abstract void UpdateLastReward(int activityTID, int lastSeenProgress, int lastRewardIndex);

    protected abstract void SetCSROverrideState(int activityTID, CSRActivityOverrideState overrideState);
}

/// <summary>The state of activities that are changed by modifications.</summary>
public abstract class ClientActivityState : ActivityState
{
    /// <summary>Raised so that the screen can show the new progress.</summary>
    public event Action<ActivityInstance>? OnProgressUpdated;

    public void SetAlertSeen(bool value, int activityTID) => GetActivity(activityTID)?.SetAlertSeen(value);

    public void ApplyNewActivityData(ActivityModification_NewActivityData mod) => CreateInstance(AddActivityData(mod.ActivityTID));

    public void ApplyStartActivity(ActivityModification_StartActivity mod)
    {
        if (StartActivity(GetActivity(mod.ActivityTID), mod.EndTime))
            SetAlertSeen(false, mod.ActivityTID);
    }

    public void ApplyEndActivity(ActivityModification_EndActivity mod)
    {
        if (EndActivity(GetActivity(mod.ActivityTID)))
            SetAlertSeen(true, mod.ActivityTID);
    }

    public void ApplyUpdateProgress(ActivityModification_UpdateProgress mod)
    {
        if (!UpdateActivityProgress(mod.ActivityTID, mod.Progress))
            return;
        UpdateActivityCompletion(mod.ActivityTID, mod.Completed);
        if (GetActivity(mod.ActivityTID) is not { } instance)
            return;
        instance.OnProgressUpdated(this);
        GameSession.Tell(OnProgressUpdated, listener => listener(instance));
    }

    public void ApplyUpdateLastReward(ActivityModification_UpdateLastReward mod) =>
        UpdateLastReward(mod.ActivityTID, mod.LastSeenProgress, mod.LastRewardIndex);

    public void ApplySetCSROverrideState(ActivityModification_SetCSROverrideState mod) =>
        SetCSROverrideState(mod.ActivityTID, mod.OverrideState);
}
