using Platform.PushNotifications;

namespace MORV.Client;

/// <summary>Works out from the player's state when there will be a reason to come back, and schedules reminders for that time.</summary>
public abstract class LocalNotificationScheduler : PolymorphicListEntry
{
    public abstract IEnumerable<ReadOnlyNotificationCollection<PushNotification>> Collections { get; }

    public abstract void ScheduleNotifications();

    public abstract void CancelNotifications();
}

/// <summary>The messages of one reminder. Derived classes add what it's about.</summary>
public class NotificationData : AutoPropertyBase
{
    private readonly PushNotificationCollection m_notification = new();

    public ReadOnlyNotificationCollection<PushNotification> Notification => new(m_notification);
}

/// <summary>Schedules one reminder for each of its entries.</summary>
public abstract class LocalNotificationScheduler<TData> : LocalNotificationScheduler where TData : NotificationData
{
    private readonly List<TData> m_notifications = [];

    public override IEnumerable<ReadOnlyNotificationCollection<PushNotification>> Collections => Entries.Select(entry => entry.Data.Notification);

    /// <summary>The entries with their indices. Entries that are null only preserve the indices of the others.</summary>
    protected IEnumerable<(int Index, TData Data)> Entries => m_notifications.Index().Where(entry => entry.Item is not null);

    /// <summary>Forms the id of an entry's reminder, together with the entry's index.</summary>
    protected abstract string NotificationID { get; }

    public override void ScheduleNotifications()
    {
        foreach (var (index, data) in Entries)
            Schedule(index, GetDelay(data));
    }

    public override void CancelNotifications()
    {
        foreach (var (index, _) in Entries)
            MORVPushNotificationManager.Instance?.CancelLocalNotification(PushNotificationManager.MakeNotificationID(NotificationID, index));
    }

    /// <summary>
    /// Returns the number of seconds until the reminder, which is rounded up. 0 or less if there is nothing to remind the player of.
    /// </summary>
    protected abstract double GetDelay(TData data);

    protected static double SecondsUntil(DateTime utc) => (utc - ServerTimeManager.Instance.CachedTimeUTC).TotalSeconds;

    protected void Schedule(int index, double delay)
    {
        var seconds = (int)Math.Clamp(Math.Ceiling(delay), 0, int.MaxValue);
        if (seconds >= 1 && m_notifications[index].Notification.Next is { } message)
        {
            MORVPushNotificationManager.Instance?.ScheduleLocalNotification(
                seconds, PushNotificationManager.MakeNotificationID(NotificationID, index), message.Title.Text, message.Body.Text, "");
        }
    }
}
