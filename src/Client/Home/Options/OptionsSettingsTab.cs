namespace MORV.Client;

/// <summary>
/// The tab with the settings for sound, language and graphics. Every change applies at once, except the frame rate, which needs a restart.
/// </summary>
public sealed class OptionsSettingsTab : TabPanelContents
{
    [FromLayout] private readonly ShowHideToggle m_soundToggle = null!, m_musicToggle = null!;
    [FromLayout] private readonly ShowHideToggle m_notificationsToggle = null!, m_languageFilterToggle = null!;
    [FromLayout] private readonly Toggle m_thirtyToggle = null!, m_sixtyToggle = null!, m_uncappedToggle = null!;

    private SoundSaveData m_soundSaveData = new();
    private SettingSaveData m_settingSaveData = new();

    /// <summary>Whether the tab is setting its switches itself, so that their changes must be ignored.</summary>
    private bool m_initializing;

    private static IPushNotificationManager? Reminders => CoreManagers.FindManager<IPushNotificationManager>();

    public override void Refresh()
    {
        m_initializing = true;
        m_soundSaveData = SaveDataManager.Instance.GetSound();
        m_settingSaveData = SaveDataManager.Instance.GetSetting();
        Show(m_soundToggle, !m_soundSaveData.MuteSound);
        Show(m_musicToggle, !m_soundSaveData.MuteMusic);
        Show(m_notificationsToggle, m_soundSaveData.NotificationsOn);
        m_notificationsToggle.IsInteractable = Reminders?.CanToggleNotifications == true;
        Show(m_languageFilterToggle, m_settingSaveData.IsLanguageFiltered);
        (GameManager.GetTargetRefreshRate() switch
        {
            TargetRefreshRate.Sixty => m_sixtyToggle,
            TargetRefreshRate.Thirty => m_thirtyToggle,
            _ => m_uncappedToggle,
        }).SetSilently(true);
        m_initializing = false;
    }

    [FromLayout]
    public void SoundValueChanged()
    {
        if (m_initializing || m_soundToggle.IsOn != m_soundSaveData.MuteSound)
            return;
        m_soundSaveData.MuteSound = !m_soundToggle.IsOn;
        ApplySound();
    }

    [FromLayout]
    public void MusicValueChanged()
    {
        if (m_initializing || m_musicToggle.IsOn != m_soundSaveData.MuteMusic)
            return;
        m_soundSaveData.MuteMusic = !m_musicToggle.IsOn;
        ApplySound();
    }

    [FromLayout]
    public void NotificationsValueChanged()
    {
        if (m_initializing || m_notificationsToggle.IsOn == m_soundSaveData.NotificationsOn)
            return;
        m_soundSaveData.NotificationsOn = m_notificationsToggle.IsOn;
        if (m_soundSaveData.NotificationsOn && OS.SettingsForApp is not null)
            ShowWayToDeviceSettings(Session.LocSettings);
        ApplySound();
        Reminders?.Unregister();
        if (m_soundSaveData.NotificationsOn)
            Reminders?.Register(showMessageBox: false);
    }

    [FromLayout]
    public void LanguageOptionChanged()
    {
        if (m_initializing || m_languageFilterToggle.IsOn == m_settingSaveData.IsLanguageFiltered)
            return;
        m_settingSaveData.IsLanguageFiltered = m_languageFilterToggle.IsOn;
        SaveDataManager.Instance.ApplySetting(m_settingSaveData);
        AudioManager.PlaySound("toggle");
    }

    [FromLayout]
    public void FrameRate30Clicked(bool on) => ChooseFrameRate(on, TargetRefreshRate.Thirty);

    [FromLayout]
    public void FrameRate60Clicked(bool on) => ChooseFrameRate(on, TargetRefreshRate.Sixty);

    [FromLayout]
    public void FrameRateUncappedClicked(bool on) => ChooseFrameRate(on, TargetRefreshRate.MatchDevice);

    protected override void OnDeactivated() => OptionsHelpers.SendAtOnce();

    private static void Show(ShowHideToggle toggle, bool on)
    {
        toggle.SetSilently(on);
        toggle.SetShownObjects(on);
    }

    /// <summary>Offers to open the device's settings, which may block the game's notifications whatever the player selects here.</summary>
    private static void ShowWayToDeviceSettings(LocSettings texts) => MessageBox.Custom(
        texts.VerifyNotificationsSettingsText,
        new ButtonConfig(texts.DeviceSettingsButtonLabel, OS.OpenSettingsForApp), new ButtonConfig(texts.CloseButtonlabel));

    private void ApplySound()
    {
        SaveDataManager.Instance.ApplySound(m_soundSaveData);
        AudioManager.PlaySound("toggle");
    }

    private void ChooseFrameRate(bool isChosen, TargetRefreshRate rate)
    {
        if (m_initializing || !isChosen || rate == GameManager.GetTargetRefreshRate())
            return;
        GameManager.SetTargetRefreshRate(rate);
        MessageBox.OK(Session.LocSettings.RestartGameToTakeEffect);
    }
}
