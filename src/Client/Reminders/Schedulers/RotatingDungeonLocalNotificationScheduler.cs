namespace MORV.Client;

/// <summary>Reminds the player on certain days of the week that other dungeons have opened, with new attempts.</summary>
public sealed class RotatingDungeonLocalNotificationScheduler : LocalNotificationScheduler<RotatingDungeonNotificationData>
{
    public const string NEW_ROTATING_DUNGEON_ID = "NewDungeonAttempts";

    private const int DAYS_IN_WEEK = 7;

    [TemplateIDField] private readonly int m_unlockRequirementListTID;

    protected override string NotificationID => NEW_ROTATING_DUNGEON_ID;

    public override void ScheduleNotifications()
    {
        if (RequirementsHelper.TestRequirement(m_unlockRequirementListTID, new EventParticipant(Session)))
            base.ScheduleNotifications();
    }

    protected override double GetDelay(RotatingDungeonNotificationData data) => SecondsUntil(GetRefreshTime(data.DayDungeonActive));

    private static DateTime GetRefreshTime(DayOfWeek day)
    {
        var reset = Session.DungeonsResetTime;
        return reset.AddDays(((int)day - (int)reset.DayOfWeek + DAYS_IN_WEEK) % DAYS_IN_WEEK);
    }
}

public sealed class RotatingDungeonNotificationData : NotificationData
{
    private readonly DayOfWeek m_dayDungeonActive;

    public DayOfWeek DayDungeonActive => m_dayDungeonActive;
}
