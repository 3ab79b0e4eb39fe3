using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.PushNotifications;

/// <summary>Gives access to whatever shows reminders on this device.</summary>
public sealed class PNClient : MonoSingleton<PNClient>
{
    private IPushNotification? m_iPN;

    public delegate void PushNotificationEvent(object sender, EventArgs args);

    public event PushNotificationEvent? OnHandleNotification;

    public event PushNotificationEvent? OnRegistered;

    public event PushNotificationEvent? OnUnRegistered;

    /// <summary>What shows the reminders.</summary>
    public interface IPushNotification
    {
        void Start();

        void Stop();

        void Pause();

        void Resume();

        /// <param name="notificationTime">How many seconds from now it's shown.</param>
        /// <param name="notificationID">Replaces an earlier notification with the same id.</param>
        void CreateLocalNotification(string title, string data, int notificationTime, int notificationID, string additionalData);

        void CancelLocalNotification(int notificationID);
    }

    public bool IsInitialized { get; private set; }

    /// <summary>The token with which this device is registered for reminders, or empty if it isn't registered.</summary>
    public string Token { get; private set; } = "";

    /// <summary>If null, reminders count as opened as soon as they are created.</summary>
    [PublicAPI] internal IPushNotification? Adapter { set => m_iPN = value; }

    public void Register()
    {
        if (m_iPN is null)
            PushNotificationRegistered("");
        else
            m_iPN.Start();
    }

    public void Unregister()
    {
        if (m_iPN is null)
            PushNotificationUnregistered("");
        else
            m_iPN.Stop();
    }

    /// <inheritdoc cref="IPushNotification.CreateLocalNotification"/>
    public void CreateLocalNotification(string title, string message, int notificationTime, int notificationID, string additionalData)
    {
        if (m_iPN is null)
            HandleNotification(Describe(title, message, additionalData));
        else
            m_iPN.CreateLocalNotification(title, message, notificationTime, notificationID, additionalData);
    }

    public void CancelLocalNotification(int notificationID) => m_iPN?.CancelLocalNotification(notificationID);

    /// <param name="token">Empty if the player has refused.</param>
    public void PushNotificationRegistered(string token)
    {
        IsInitialized = true;
        Token = token;
        OnRegistered?.Invoke(this, EventArgs.Empty);
    }

    public void PushNotificationUnregistered(string token)
    {
        IsInitialized = false;
        Token = "";
        OnUnRegistered?.Invoke(this, new UnregisterArgs(token));
    }

    /// <summary>Called when the player has opened a reminder.</summary>
    public void HandleNotification(string jsonData) => OnHandleNotification?.Invoke(this, new PushNotificationArgs(jsonData));

    /// <summary>Returns a reminder as the JSON that <see cref="HandleNotification"/> expects.</summary>
    internal static string Describe(string title, string message, string additionalData)
    {
        var notification = new JObject { ["message"] = message, ["title"] = title };
        if (additionalData.Length > 0)
            notification["additionalData"] = additionalData;
        return notification.ToString(Formatting.None);
    }

    protected override void OnCreateInstance()
    {
        Owner.Name = nameof(PNClient);
        m_iPN = new LocalPushNotification();
        m_iPN.Resume();
    }

    /// <summary>The player counts as away when the game's window loses the focus, which includes minimising it.</summary>
    protected override void OnAppFocus(bool focused)
    {
        if (focused)
            m_iPN?.Resume();
        else
            m_iPN?.Pause();
    }
}
