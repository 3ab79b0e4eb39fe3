using Platform.PushNotifications;

namespace MORV.Client;

/// <summary>What the player is reminded of while they are away.</summary>
[CreateETLObjectType("localnotificationsettings")]
public sealed class LocalNotificationSettings : TemplateObject
{
    [TemplateIDField] private readonly int m_iOSPermissionUI;
    private readonly LocalizationText? m_messagePushNotificationAccess;
    [ReorderableListField] private readonly List<PushNotificationManager.InactivityReminder> m_playGameReminders = [];
    private readonly LocalNotificationSchedulerList m_notificationSchedulers = [];

    /// <summary>The screen that explains reminders on phones that ask the player for permission.</summary>
    public int iOSPermissionUI => m_iOSPermissionUI;

    public LocalizationText? MessagePushNotificationAccess => m_messagePushNotificationAccess;

    /// <summary>The reminders for players who stay away for a long time.</summary>
    public IReadOnlyList<PushNotificationManager.InactivityReminder> PlayGameReminders => m_playGameReminders;

    public void Schedule()
    {
        foreach (var scheduler in m_notificationSchedulers)
            scheduler.ScheduleNotifications();
    }

    public void Cancel()
    {
        foreach (var scheduler in m_notificationSchedulers)
            scheduler.CancelNotifications();
    }

    public override void Check(ContentReport report)
    {
        base.Check(report);
        var collections = m_playGameReminders.Select(reminder => reminder.NotifyPlayGameReminder)
            .Concat(m_notificationSchedulers.OfType<LocalNotificationScheduler>().SelectMany(scheduler => scheduler.Collections));
        foreach (var sharing in collections.GroupBy(collection => collection.CollectionID).Where(same => same.Count() > 1))
            report.Error(this, "m_collectionID",
                $"{sharing.Count()} collections have the ID \"{sharing.Key}\", so they would share one rotation of messages");
    }
}

public sealed class LocalNotificationSchedulerList : PolymorphicListBase<LocalNotificationScheduler>;
