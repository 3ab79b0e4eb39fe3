namespace MORV.Client;

/// <summary>Greets the player at a certain time of day, by their own clock. Only the next greeting is scheduled.</summary>
public sealed class TimeOfDayLocalNotificationScheduler : LocalNotificationScheduler<TimeOfDayNotificationData>
{
    public const string NOTIF_ID = "TimeOfDayNotif";

    protected override string NotificationID => NOTIF_ID;

    public override void ScheduleNotifications()
    {
        foreach (var (index, next) in Entries.OrderBy(entry => GetDelay(entry.Data)).Take(1))
            Schedule(index, Math.Floor(GetDelay(next)));
    }

    protected override double GetDelay(TimeOfDayNotificationData data)
    {
        var now = Clock.UtcNow.ToLocalTime().TimeOfDay.TotalSeconds;
        return data.TimeOfDay - now + (now < data.TimeOfDay ? 0 : TimeHelpers.SECONDS_PER_DAY);
    }
}

public sealed class TimeOfDayNotificationData : NotificationData
{
    [Time] private readonly float m_timeOfDay;

    /// <summary>In seconds after midnight.</summary>
    public float TimeOfDay => m_timeOfDay;
}
