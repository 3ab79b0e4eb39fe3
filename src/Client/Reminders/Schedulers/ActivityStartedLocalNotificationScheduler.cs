namespace MORV.Client;

/// <summary>Reminds the player when an activity begins in which they can take part.</summary>
public sealed class ActivityStartedLocalNotificationScheduler : LocalNotificationScheduler<ActivityStartedNotificationData>
{
    public const string ACTIVITY_STARTED_ID = "ActivityStarted";

    protected override string NotificationID => ACTIVITY_STARTED_ID;

    protected override double GetDelay(ActivityStartedNotificationData data)
    {
        var state = Session.ActivityState;
        if (state.GetActivity(data.ActivityTID) is not { } activity)
            return 0;
        var next = activity.GetNextStartTime(ServerTimeManager.Instance.CachedTimeUTC);
        return activity.TestStartRequirements(state.GetEventParticipant()) && activity.CanParticipate(state, next) ? SecondsUntil(next) : 0;
    }
}

public sealed class ActivityStartedNotificationData : NotificationData
{
    [TemplateIDField(typeof(ActivityTemplate), Required = true)] private readonly int m_tid;

    public int ActivityTID => m_tid;
}
