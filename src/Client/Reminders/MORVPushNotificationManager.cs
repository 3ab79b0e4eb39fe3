using Platform.PushNotifications;

namespace MORV.Client;

/// <summary>Reminds the player as the <see cref="LocalNotificationSettings"/> say, unless they have switched it off.</summary>
[StartsWithGame(StartOrder.PushNotifications)]
public sealed class MORVPushNotificationManager : PushNotificationManager
{
    [FromLayout] private readonly int m_localNotificationSettingsTID;

    // On phones that need the player's permission: the board and its story step after which the game asks for it. 0 for any time.
    [FromLayout] private readonly int m_iosPNBoardToShowTID, m_iosPNStoryStepIndex;

    private LocalNotificationSettings? m_localNotificationSettings;
    private PNPermissionUI? m_activePNPermisionsUI;

    public static new MORVPushNotificationManager? Instance => PushNotificationManager.Instance as MORVPushNotificationManager;

    public override bool PushNotificationsDisabled => !SaveDataManager.Instance.GetSound().NotificationsOn;

    public override bool CanToggleNotifications => true;

    [PublicAPI] public bool PushNotificationsActive => ClientPNStarted;

    public LocalNotificationSettings? Settings =>
        m_localNotificationSettings ??= AssetCacher.Instance.CacheAsset<LocalNotificationSettings>(m_localNotificationSettingsTID);

    public override bool CanRegisterOniOS => m_iosPNBoardToShowTID == tid.NULL || (GameManager.HasInstance
        && Session.GetBoardState(m_iosPNBoardToShowTID) is { } board && board.LastAcceptedStoryGoalIndex >= m_iosPNStoryStepIndex);

    [PublicAPI] public bool IsPNPermissionsUIActive => m_activePNPermisionsUI.Alive() && UIManager.Instance.IsOpen<PNPermissionUI>();

    public int iOSPNBoardToShowTID => m_iosPNBoardToShowTID;
    public int iOSPNStoryStepIndex => m_iosPNStoryStepIndex;

    protected override IReadOnlyList<InactivityReminder> PlayGameReminders => Settings?.PlayGameReminders ?? [];

    public override void Pause(bool paused)
    {
        base.Pause(paused);
        if (!paused)
            Settings?.Cancel();
        else if (ClientPNStarted && GameManager.HasInstance)
            Settings?.Schedule();
    }

    private static MORVPushNotificationManager? CreateSingleton() =>
        AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID("screens/Reminders/PushNotificationManager"))?.Get<MORVPushNotificationManager>();
}
