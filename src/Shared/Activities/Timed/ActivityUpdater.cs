namespace MORV.Shared;

/// <summary>Starts and ends the player's activities by their schedules.</summary>
public sealed class ActivityUpdater(PlayerChanges changes)
{
    /// <summary>How long an activity runs if it is started outside its schedule.</summary>
    private static readonly TimeSpan sm_usualDuration = TimeSpan.FromDays(1);

    private GameSession Session => changes.Session;

    public void Update()
    {
        foreach (var entry in Session.ActivitySettings.Activities.Where(entry => entry.Enabled))
        {
            if (Session.ActivitySaveData.GetActivityData(entry.TID) is null)
                changes.Apply(new ActivityModification_NewActivityData(entry.TID));
            if (Session.ActivityState.GetActivity(entry.TID) is { Template: { } template, SaveData: { } record } activity)
                Update(activity, template, record);
        }
        foreach (var activity in Session.ActivityState.Activities.Where(activity => !activity.IsActive).ToList())
            (activity.Template as MORVActivityTemplate)?.CloseSession(changes);
    }

    public void Start(ActivityInstance activity, DateTime utcEnd)
    {
        changes.Events.PostEvent(new ActivityProgressResetData(activity));
        changes.Apply(new ActivityModification_StartActivity(activity.TID, (long)utcEnd.ToUnixSeconds()));
    }

    /// <summary>Starts an activity, whatever its schedule says.</summary>
    public void StartNow(ActivityInstance activity)
    {
        var end = activity.GetEndTime(Session.UtcNow);
        Start(activity, end > Session.UtcNow ? end : Session.UtcNow + sm_usualDuration);
    }

    private void Update(ActivityInstance activity, ActivityTemplate template, IActivitySaveData record)
    {
        if (record.CSROverrideState != CSRActivityOverrideState.None)
        {
            // An activity that a developer has started runs until they stop it, so it is extended.
            if (record is { CSROverrideState: CSRActivityOverrideState.ForceOn, Active: true } && Session.UtcNow >= activity.EndTime)
            {
                End(activity, template);
                StartNow(activity);
            }
            return;
        }

        var now = Session.UtcNow;
        var state = Session.ActivityState;
        var start = template.GetStartTime(now);
        var end = template.GetEndTime(now);
        if (record.Active && (now >= activity.EndTime || ClockBounds.ClampDeadline(activity.EndTime, now, end - start) != activity.EndTime))
            End(activity, template);
        if (!record.Active && now >= start && now < end
            && activity.TestStartRequirements(state.GetEventParticipant()) && activity.CanParticipate(state, now))
        {
            new DungeonAttempts(changes).StartEvent(() => Start(activity, end));
        }
    }

    /// <summary>Ends an activity. If the player was away for long, its next period may start at once.</summary>
    private void End(ActivityInstance activity, ActivityTemplate template)
    {
        changes.Apply(new ActivityModification_EndActivity(activity.TID));
        (template as MORVActivityTemplate)?.CloseSession(changes);
    }
}
