namespace Platform.PushNotifications;

/// <summary>Decides what the player is reminded of while they are away, and whether they are reminded at all.</summary>
public abstract class PushNotificationManager : MonoSingleton<PushNotificationManager>, IPushNotificationManager
{
    private const string COLLECTION_ID_PREFIX = "PNIndex.", PLAY_GAME_REMINDER_ID = "PlayGameReminder", PN_PLAYER_PREFS = "PNEverRequested";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("PushNotifications");

    // For phones that ask the player for permission.
    [FromLayout] private readonly int m_iOSPermissionReminderDelay;
    [FromLayout] private readonly LocalizationText? m_messageRequestIOSPermission;

    /// <summary>Whether the game is registered for reminders.</summary>
    public bool ClientPNStarted { get; private set; }

    /// <summary>Whether the game can follow a reminder's link now.</summary>
    public virtual bool CanProcessDeepLinks => true;

    /// <summary>Whether this is a good moment to ask for permission, on phones that need it.</summary>
    [PublicAPI] public abstract bool CanRegisterOniOS { get; }

    /// <summary>The text with which the player is asked for permission.</summary>
    public LocalizationText? MessageRequestIOSPermission => m_messageRequestIOSPermission;

    /// <summary>How many seconds after a refusal the player may be asked again.</summary>
    public int iOSPermissionReminderDelay => m_iOSPermissionReminderDelay;

    /// <summary>Whether the player has switched reminders off.</summary>
    public abstract bool PushNotificationsDisabled { get; }

    /// <summary>Whether the player can switch reminders on and off in the options.</summary>
    public abstract bool CanToggleNotifications { get; }

    /// <summary>The reminders for players who stay away for a long time.</summary>
    protected abstract IReadOnlyList<InactivityReminder> PlayGameReminders { get; }

    /// <summary>Returns the same id for the same name, so that a new reminder replaces an earlier one of that name.</summary>
    public static int GetNotificationID(string name) => HashAlgorithms.DJBHash(name);

    public static string MakeNotificationID(string name, int index) => $"{name}{index}";

    /// <param name="showMessageBox">Unused.</param>
    public virtual void Register(bool showMessageBox)
    {
        if (ClientPNStarted || PushNotificationsDisabled)
            return;
        ClientPNStarted = true;
        Try(() =>
        {
            Preferences.SetInt(PN_PLAYER_PREFS, 0);
            Preferences.Flush();
            if (PNClient.Instance.Token == "")
                PNClient.Instance.Register();
            else
                LoginClient.Instance.RegisterPushToken(PNClient.Instance.Token);
        });
    }

    public void Unregister()
    {
        if (!ClientPNStarted)
            return;
        ClientPNStarted = false;
        Try(() =>
        {
            Preferences.Delete(PN_PLAYER_PREFS);
            Preferences.Flush();
            PNClient.Instance.Unregister();
        });
    }

    /// <summary>Does nothing unless the player wants reminders.</summary>
    /// <param name="timerID">Replaces an earlier reminder with the same id.</param>
    public void ScheduleLocalNotification(int secondsToNotification, string timerID, string title, string body, string deepLink)
    {
        if (!ClientPNStarted)
            return;
        CancelLocalNotification(timerID);
        PNClient.Instance.CreateLocalNotification(title, body, secondsToNotification, GetNotificationID(timerID), deepLink);
    }

    public void CancelLocalNotification(string timerID) => PNClient.Instance.CancelLocalNotification(GetNotificationID(timerID));

    public void SchedulePlayGameReminderNotification()
    {
        if (!ClientPNStarted)
            return;
        foreach (var (index, reminder) in PlayGameReminders.Index())
        {
            if (reminder.NotifyPlayGameReminder.Next is { } message)
            {
                ScheduleLocalNotification(reminder.ReminderDelay, MakeNotificationID(PLAY_GAME_REMINDER_ID, index), message.Title.Text,
                    message.Body.Text, "");
            }
        }
    }

    public void CancelPlayGameReminderNotification()
    {
        for (var index = 0; index < PlayGameReminders.Count; index++)
            CancelLocalNotification(MakeNotificationID(PLAY_GAME_REMINDER_ID, index));
    }

    /// <summary>Returns the index of the message that a collection used last, or -1 if it hasn't used any.</summary>
    public virtual int LoadCollectionIndex(string id) => Preferences.GetInt(COLLECTION_ID_PREFIX + id, otherwise: -1);

    public virtual void SaveCollectionIndex(string id, int index)
    {
        Preferences.SetInt(COLLECTION_ID_PREFIX + id, index);
        Preferences.Flush();
    }

    /// <summary>Called when the player leaves or comes back. Reminders are only scheduled while they are away.</summary>
    public virtual void Pause(bool paused)
    {
        if (paused)
            SchedulePlayGameReminderNotification();
        else
            CancelPlayGameReminderNotification();
    }

    /// <summary>Follows a reminder's link. By default a no-op.</summary>
    public virtual void ProcessDeepLink(string deepLink)
    {
    }

    protected override void OnStarted()
    {
        PNClient.Instance.OnRegistered += OnRegistered;
        PNClient.Instance.OnUnRegistered += OnUnRegistered;
        PNClient.Instance.OnHandleNotification += OnHandleNotification;
    }

    /// <summary>Minimising the window takes away the focus as well.</summary>
    protected override void OnAppFocus(bool focused) => Pause(!focused);

    protected override void OnDestroyed()
    {
        if (PNClient.HasInstance)
        {
            PNClient.Instance.OnRegistered -= OnRegistered;
            PNClient.Instance.OnUnRegistered -= OnUnRegistered;
            PNClient.Instance.OnHandleNotification -= OnHandleNotification;
        }
        base.OnDestroyed();
    }

    /// <summary>Errors are only logged, because no reminder is worth interrupting the game.</summary>
    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception fault)
        {
            sm_log.Error("The registration has failed", fault);
        }
    }

    private static void OnRegistered(object sender, EventArgs args)
    {
        if (PNClient.Instance.Token is { Length: > 0 } token)
            LoginClient.Instance.RegisterPushToken(token);
        else
            sm_log.Warning("Registration failed/permission denied");
    }

    private static void OnUnRegistered(object sender, EventArgs args) => LoginClient.Instance.UnregisterPushToken();

    private void OnHandleNotification(object sender, EventArgs args)
    {
        if ((args as PushNotificationArgs)?["additionalData"] is { Length: > 0 } link)
            StartRoutine(FollowLink(link));
    }

    private IEnumerator FollowLink(string link)
    {
        while (!CanProcessDeepLinks)
            yield return null;
        ProcessDeepLink(link);
    }

    /// <summary>Asks players to come back after they have been away for a certain time.</summary>
    public sealed class InactivityReminder : AutoPropertyBase
    {
        private readonly int m_reminderDelay;
        private readonly PushNotificationCollection m_notifyPlayGameReminder = new();

        /// <summary>In seconds.</summary>
        public int ReminderDelay => m_reminderDelay;

        public ReadOnlyNotificationCollection<PushNotification> NotifyPlayGameReminder => new(m_notifyPlayGameReminder);
    }
}
