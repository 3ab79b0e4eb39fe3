using Platform.PushNotifications;

namespace MORV.Client;

/// <summary>Of what the player is reminded while they are away.</summary>
[CreateETLObjectType("localnotificationsettings")]
public sealed class LocalNotificationSettings : TemplateObject
{
    [TemplateIDField] private readonly int m_iOSPermissionUI;
    private readonly LocalizationText? m_messagePushNotificationAccess;
    [ReorderableListField] private readonly List<PushNotificationManager.InactivityReminder> m_playGameReminders = [];
    private readonly LocalNotificationSchedulerList m_notificationSchedulers = [];

    /// <summary>For a phone that asks the player first: the screen that explains it, and its words.</summary>
    public int iOSPermissionUI => m_iOSPermissionUI;

    public LocalizationText? MessagePushNotificationAccess => m_messagePushNotificationAccess;

    /// <summary>For who stays away for long.</summary>
    public IReadOnlyList<PushNotificationManager.InactivityReminder> PlayGameReminders => m_playGameReminders;

    public void Schedule() => m_notificationSchedulers.ForEach(scheduler => scheduler.ScheduleNotifications());

    public void Cancel() => m_notificationSchedulers.ForEach(scheduler => scheduler.CancelNotifications());

    public override void Check(ContentReport report)
    {
        base.Check(report);
        var collections = m_playGameReminders.Select(reminder => reminder.NotifyPlayGameReminder)
            .Concat(m_notificationSchedulers.SelectMany(scheduler => scheduler.Collections));
        foreach (var sharing in collections.GroupBy(collection => collection.CollectionID).Where(same => same.Count() > 1))
            report.Error(this, "m_collectionID", $"{sharing.Count()} collections are called \"{sharing.Key}\", and would take turns together");
    }
}

public sealed class LocalNotificationSchedulerList : PolymorphicListBase<LocalNotificationScheduler>;
