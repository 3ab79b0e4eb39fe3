namespace MORV.Shared;

/// <summary>Starts and ends the player's activities by their schedules.</summary>
public sealed class ActivityUpdater(PlayerChanges changes)
{
    /// <summary>For one that has no period now.</summary>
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

    /// <summary>Whatever the schedule says.</summary>
    public void StartNow(ActivityInstance activity)
    {
        var end = activity.GetEndTime(Session.UtcNow);
        Start(activity, end > Session.UtcNow ? end : Session.UtcNow + sm_usualDuration);
    }

    private void Update(ActivityInstance activity, ActivityTemplate template, IActivitySaveData record)
    {
        if (record.CSROverrideState != CSRActivityOverrideState.None)
        {
            // What a developer has begun goes on until they stop it, so it needs a new end.
            if (record is { CSROverrideState: CSRActivityOverrideState.ForceOn, Active: true } && Session.UtcNow >= activity.EndTime)
            {
                End(activity, template);
                StartNow(activity);
            }
            return;
        }

        var (now, state) = (Session.UtcNow, Session.ActivityState);
        var (start, end) = (template.GetStartTime(now), template.GetEndTime(now));
        if (record.Active && (now >= activity.EndTime || ClockBounds.ClampDeadline(activity.EndTime, now, end - start) != activity.EndTime))
            End(activity, template);
        if (!record.Active && now >= start && now < end
            && activity.TestStartRequirements(state.GetEventParticipant()) && activity.CanParticipate(state, now))
        {
            new DungeonAttempts(changes).StartEvent(() => Start(activity, end));
        }
    }

    /// <summary>The next period may begin at once, for somebody who was away so long.</summary>
    private void End(ActivityInstance activity, ActivityTemplate template)
    {
        changes.Apply(new ActivityModification_EndActivity(activity.TID));
        (template as MORVActivityTemplate)?.CloseSession(changes);
    }
}
