namespace MORV.Client;

// Commands for graphics, sound, language, the speed of time, message boxes, and the game's current phase.
public sealed partial class CSRCommands
{
    private const string UI_CAMERA_TAG = "Camera_UI", PLAYER_DATA = "Player Data", UTILITY = "Utility", LOBBY = "Lobby";
    private const float LEAST_TIME_SCALE = 0.1f;

    /// <summary>The cameras that <see cref="HideUI"/> switched off last.</summary>
    private List<SceneObject> m_uiCams = [];

    /// <summary>All languages of the game except the current one.</summary>
    private static IEnumerable<CSRParameterValue> RegionLocales()
    {
        var preferred = AssetFactory.GetLocalePreference();
        return AssetFactory.GetLocaleChoices().Where(locale => !locale.Equals(preferred)).Select(locale => new CSRParameterValue(locale.CultureIsoCode));
    }

    [CSRCommand(m_command = nameof(EnableShaderKeyword), m_category = "Graphics", m_docsURL = DOC_URL,
        m_description = "Used to enable/disable shader keywords")]
    private void EnableShaderKeyword([CSRParameterText] string keyword, [CSRParameterBool] bool enabled = true) => Gpu.SetKeyword(keyword, enabled);

    [CSRCommand(m_command = nameof(MuteMusic), m_category = "Audio", m_docsURL = DOC_URL,
        m_description = "Used to enable/disable music for testing sound")]
    private void MuteMusic([CSRParameterBool] bool isMuted = true)
    {
        var sound = SaveDataManager.Instance.GetSound();
        sound.MuteMusic = isMuted;
        SaveDataManager.Instance.ApplySound(sound);
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Changes the game's locale")]
    private void SetLocale([CSRParameterOption(typeof(CSRCommands), nameof(RegionLocales))] string locale)
    {
        if (locale != AssetFactory.GetLocalePreference().CultureIsoCode)
            AssetFactory.Instance.SetLocalePreference(locale);
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "shows message box in network OK state")]
    private void NetworkOK() => MessageBox.NetworkOK(Session.LocSettings.ConnectionErrorText);

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "shows message box in network retry state")]
    private void NetworkRetry() => MessageBox.NetworkRetry(Session.LocSettings.ConnectionErrorText, null);

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "shows message box in network retry cancel state")]
    private void NetworkRetryCancel() => MessageBox.NetworkRetryCancel(Session.LocSettings.ConnectionErrorText, null, null);

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Sets the time scale for the project")]
    private void SetTimeScale(float scale)
    {
        // If time stood still, it would be hard to use the console to start it again.
        if (scale > LEAST_TIME_SCALE)
            Clock.Scale = scale;
    }

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "OpenGreenScreenUI")]
    private void OpenGreenScreenUI([CSRParameterTID(typeof(CombatantTemplate))] int combatantTID, [CSRParameterText] string backgroundColorCode)
    {
        CloseGreenScreenUI();
        var isColor = Color.TryParse(backgroundColorCode.StartsWith('#') ? backgroundColorCode : $"#{backgroundColorCode}", out var color);
        CombatantGreenScreenUI.OpenUI(combatantTID, isColor ? color : new(0, 1, 0));
    }

    [CSRCommand(m_category = UTILITY, m_docsURL = DOC_URL, m_description = "CloseGreenScreenUI")]
    private void CloseGreenScreenUI() => UIManager.Instance.CloseUI(MORVUISettings.Instance.CombatantGreenScreenUITID);

    [CSRCommand(m_docsURL = DOC_URL, m_description = "Opens a message box")]
    private void OpenMessageBox() => MessageBox.OK(new());

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "Goto Lobby")]
    private void Lobby() => GameManager.Instance.SetNextPhase(new LobbyPhase());

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "Goto Home")]
    private void Home() => GameManager.Instance.SetNextPhase(new HomePhase());

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "Unlocks all buttons on the home screen")]
    private void ForceUnlockHomeButtons([CSRParameterBool] bool value) => HomeUI.ForceUnlockHomeButtons = value;

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "HideCSR")]
    private void HideCSR() => CSRManager.Instance.ShowCSRButton(false);

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "ShowCSR")]
    private void ShowCSR() => CSRManager.Instance.ShowCSRButton(true);

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "HideUI")]
    private void HideUI()
    {
        // The console's own camera stays on, otherwise nobody could switch the others on again.
        var cameras = Scene.AllTagged(UI_CAMERA_TAG).FindAll(camera => camera.Parent != Owner);
        if (cameras.Count == 0)
        {
            sm_subSys.Error($"No cameras with tag {UI_CAMERA_TAG} found.");
            return;
        }
        m_uiCams = cameras;
        m_uiCams.ForEach(camera => camera.IsActive = false);
    }

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "ShowUI")]
    private void ShowUI()
    {
        if (m_uiCams.Count == 0)
            sm_subSys.Error("No currently disabled UI cameras. Run CSR HideUI first.");
        else
            m_uiCams.ForEach(camera => camera.IsActive = true);
    }

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "HideUIAndCSR")]
    private void HideUIAndCSR()
    {
        HideCSR();
        HideUI();
    }

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "ShowUIAndCSR")]
    private void ShowUIAndCSR()
    {
        ShowCSR();
        ShowUI();
    }

    [CSRCommand(m_category = LOBBY, m_docsURL = DOC_URL, m_description = "ShowCurrencyTester")]
    private void ShowCurrencyTester([CSRParameterBool] bool value) => UIManager.Instance.GetUI<HomeUI>()?.CSRCurrencyTesterEnabled(value);
}
