namespace Platform.PushNotifications;

/// <summary>Decides of what the player is reminded while they are away, and whether they want to be.</summary>
public abstract class PushNotificationManager : MonoSingleton<PushNotificationManager>, IPushNotificationManager
{
    private const string COLLECTION_ID_PREFIX = "PNIndex.", PLAY_GAME_REMINDER_ID = "PlayGameReminder", PN_PLAYER_PREFS = "PNEverRequested";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("PushNotifications");

    // For a phone that asks the player first; filled by the layout.
    private readonly int m_iOSPermissionReminderDelay;
    private readonly LocalizationText? m_messageRequestIOSPermission;

    /// <summary>From the registration on, until it is taken back.</summary>
    public bool ClientPNStarted { get; private set; }

    /// <summary>Where a reminder leads can be followed now.</summary>
    public virtual bool CanProcessDeepLinks => true;

    /// <summary>For a phone that asks the player first: it is a good moment to ask.</summary>
    public abstract bool CanRegisterOniOS { get; }

    /// <summary>What the player is asked then.</summary>
    public LocalizationText? MessageRequestIOSPermission => m_messageRequestIOSPermission;

    /// <summary>Seconds until who has refused may be asked again.</summary>
    public int iOSPermissionReminderDelay => m_iOSPermissionReminderDelay;

    /// <summary>The player wants none.</summary>
    public abstract bool PushNotificationsDisabled { get; }

    /// <summary>Whether the player may switch them in the options.</summary>
    public abstract bool CanToggleNotifications { get; }

    /// <summary>For who stays away for long.</summary>
    protected abstract IReadOnlyList<InactivityReminder> PlayGameReminders { get; }

    /// <summary>The same for the same name: a further reminder of one name takes the place of the first.</summary>
    public static int GetNotificationID(string name) => HashAlgorithms.DJBHash(name);

    public static string MakeNotificationID(string name, int index) => $"{name}{index}";

    /// <param name="showMessageBox">Isn't read.</param>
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
    /// <param name="timerID">A reminder that has it already is replaced.</param>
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

    /// <summary>Whose turn it was last in such a collection; -1: nobody's.</summary>
    public virtual int LoadCollectionIndex(string id) => Preferences.GetInt(COLLECTION_ID_PREFIX + id, otherwise: -1);

    public virtual void SaveCollectionIndex(string id, int index)
    {
        Preferences.SetInt(COLLECTION_ID_PREFIX + id, index);
        Preferences.Flush();
    }

    /// <summary>The player goes, or comes back. Reminders wait only while they are away.</summary>
    public virtual void Pause(bool paused)
    {
        if (paused)
            SchedulePlayGameReminderNotification();
        else
            CancelPlayGameReminderNotification();
    }

    /// <summary>For a game that follows the links of reminders.</summary>
    protected virtual void ProcessDeepLink(string deepLink)
    {
    }

    protected override void OnStarted()
    {
        PNClient.Instance.OnRegistered += OnRegistered;
        PNClient.Instance.OnUnRegistered += OnUnRegistered;
        PNClient.Instance.OnHandleNotification += OnHandleNotification;
    }

    /// <summary>Minimising takes the focus, too.</summary>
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

    /// <summary>Reminders are never worth more than a line in the log.</summary>
    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception fault)
        {
            sm_log.Error($"The registration has failed: {fault}");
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

    /// <summary>Calls back who has been away for so long.</summary>
    public sealed class InactivityReminder : AutoPropertyBase
    {
        private readonly int m_reminderDelay;
        private readonly PushNotificationCollection m_notifyPlayGameReminder = new();

        /// <summary>In seconds.</summary>
        public int ReminderDelay => m_reminderDelay;

        public ReadOnlyNotificationCollection<PushNotification> NotifyPlayGameReminder => new(m_notifyPlayGameReminder);
    }
}
