using Platform.PushNotifications;

namespace MORV.Client;

// Commands that test reminders.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = "PN", m_description = "GetPNToken: Displays the push notification token.")]
    private void GetPNToken() => CSR.ShowWithoutLogging($"PNToken: {PNClient.Instance.Token}");

    [CSRCommand(m_category = "PN", m_description = "Sends a local PN.")]
    private void SendLocalPN(string title, string message, int inSeconds, int id, string additionalData) =>
        PNClient.Instance.CreateLocalNotification(title, message, inSeconds, id, additionalData);

    [CSRCommand(m_category = "PushNotification", m_description = "TestLocalNotification: Schedules a local push notification.")]
    private void TestLocalNotification(int secondsToDelay = 0, string? title = null, string? body = null) =>
        PushNotificationManager.Instance.ScheduleLocalNotification(
            secondsToDelay, "CSRLocalNotification", title ?? "Test Title", body ?? "Local Notification Received", "");
}
