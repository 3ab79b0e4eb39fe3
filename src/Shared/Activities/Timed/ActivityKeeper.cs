namespace MORV.Shared;

/// <summary>Starts and ends the player's activities by their schedules.</summary>
public sealed class ActivityKeeper(PlayerChanges changes)
{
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
        changes.Events.PostEvent(new ActivityForgetsProgressData(activity));
        changes.Apply(new ActivityModification_StartActivity(activity.TID, (long)utcEnd.ToUnixSeconds()));
    }

    private void Update(ActivityInstance activity, ActivityTemplate template, IActivitySaveData record)
    {
        if (record.CSROverrideState != CSRActivityOverrideState.None)
            return;

        var (now, state) = (Session.UtcNow, Session.ActivityState);
        var (start, end) = (template.GetStartTime(now), template.GetEndTime(now));
        if (record.Active && (now >= activity.EndTime || ClockBounds.Deadline(activity.EndTime, now, end - start) != activity.EndTime))
        {
            changes.Apply(new ActivityModification_EndActivity(activity.TID));

            // The next period may begin at once, for somebody who was away so long.
            (template as MORVActivityTemplate)?.CloseSession(changes);
        }
        if (!record.Active && now >= start && now < end
            && activity.TestStartRequirements(state.GetEventParticipant()) && activity.CanParticipate(state, now))
        {
            new DungeonAttempts(changes).AddOfEvent(() => Start(activity, end));
        }
    }
}
