using MORV.Client;

namespace Platform.PushNotifications;

/// <summary>
/// The reminders of a desktop: small notes in the game's own window, which stay until the player is back. There are no remote
/// notifications.
/// </summary>
internal sealed class LocalPushNotification : PNClient.IPushNotification
{
    /// <summary>The token of devices that create their reminders themselves.</summary>
    private const string TOKEN = "local";

    private readonly Dictionary<int, Routine> m_pending = [];
    private bool m_isPaused;

    public void Start() => PNClient.Instance.PushNotificationRegistered(TOKEN);

    public void Stop() => PNClient.Instance.PushNotificationUnregistered(TOKEN);

    public void Pause() => m_isPaused = true;

    public void Resume() => m_isPaused = false;

    public void CreateLocalNotification(string title, string data, int notificationTime, int notificationID, string additionalData)
    {
        CancelLocalNotification(notificationID);
        if (Runnable.Run(Remind(new(title, data, additionalData), notificationTime, notificationID), nameof(LocalPushNotification)) is { } waiting)
            m_pending[notificationID] = waiting;
    }

    public void CancelLocalNotification(int notificationID)
    {
        if (m_pending.Remove(notificationID, out var waiting))
            waiting.Cancel();
    }

    private IEnumerator Remind(Reminder reminder, int seconds, int notificationID)
    {
        yield return Wait.RealSeconds(seconds);
        m_pending.Remove(notificationID);
        ReminderUI.Show(reminder, isPlayerAway: m_isPaused);
    }
}

/// <summary>The content of a reminder.</summary>
/// <param name="Link">Where it leads, or empty if nowhere.</param>
public sealed record Reminder(string Title, string Message, string Link)
{
    /// <summary>Called when the player clicks it.</summary>
    public void Open() => PNClient.Instance.HandleNotification(PNClient.Describe(Title, Message, Link));
}
