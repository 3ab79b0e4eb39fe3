using System.Globalization;

using Platform.Marketing;

namespace MORV.Client;

/// <summary>What the player sees during the boot: the loading screen with a status line, a progress bar for updates, and questions.</summary>
public sealed class MORVUIPatching : UIPatching
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MORVUIPatching));

    [FromLayout] private readonly Label m_statusLabel = null!, m_loopingLabel = null!;
    [FromLayout] private readonly PatchingProgressBar m_totalProgressBar = null!;
    [FromLayout] private readonly List<MessagePromptButtonData> m_messagePromptButtons = [];
    [FromLayout] private readonly LocalizationText m_sizeBytes = new(), m_sizeKB = new(), m_sizeMB = new(), m_sizeGB = new();
    [FromLayout] private readonly LocalizationText m_debugError = new(), m_retryLabel = new(), m_helpLabel = new(), m_cannotOpenTicket = new();

    /// <summary>The screen that asks for consent, or 0 for none.</summary>
    [FromLayout] private readonly int m_privacyPolicyUI;

    /// <summary>How many seconds a question is delayed in the middle of the game, so that it doesn't startle the player.</summary>
    [FromLayout] private readonly float m_dialogFirstTimeDelayTime = 2, m_dialogTimeDelayTime = 0.25f;

    /// <summary>The large pictures of the title. They are loaded in the background while the boot waits for the service.</summary>
    [FromLayout] private readonly List<int> m_picturesAhead = [];

    private bool m_forceProgressBarOff, m_messagePromptShown;

    static MORVUIPatching() => AppStatics.OnReset(() =>
    {
        OnDownloadLaterClicked = null;
        IsDeveloperMode = false;
    });

    [PublicAPI] public static event Action? OnDownloadLaterClicked;

    /// <summary>Whether the game was started for a developer. Then the screen stays on, and the hub has a menu for tests.</summary>
    public static bool IsDeveloperMode { get; set; }

    /// <summary>The unlock codes that are given up if the player prefers to download later.</summary>
    public List<string>? AdditionalUnlockCodes { get; set; }

    public MessagePromptButtonData? GetMessagePromptButtons(MessagePromptType type) =>
        m_messagePromptButtons.Find(buttons => buttons?.PromptType == type);

    public void ShowMessagePrompt(MessagePromptType type)
    {
        var prompt = GetMessagePrompt(type);
        var args = new MadlibBlock();
        args.AddArg("ERROR_CODE", $"{type}");
        if (CSRManager.CSREnabled)
        {
            var message = prompt.Text.GetStringWithFormat(args);
            prompt = prompt with { Text = m_debugError };
            args = new();
            args.AddVerbatim("DBG", $"{message}\n{Diagnostics()}\n");
        }

        var captions = GetMessagePromptButtons(type);
        if (prompt.CanDismiss)
        {
            var mayWait =
                !FromSplashScreen && type is MessagePromptType.REACHABILITY_NO_CONNECTION or MessagePromptType.REACHABILITY_MOBILE_FULL;
            Action confirm = mayWait ? DynamicPatchDownloadLater : OnMessagePromptConfirm;
            if (captions is null)
                MessageBox.YesNo(prompt.Text, confirm, OnMessagePromptDeny, args);
            else
                MessageBox.Custom(prompt.Text, args, null, new(captions.OKText, confirm), new(captions.CancelText, OnMessagePromptDeny));
            return;
        }

        ButtonConfig[] answers = type switch
        {
            MessagePromptType.RESTART_REQUIRED => [],
            (>= MessagePromptType.FAILED_TO_VERIFY and <= MessagePromptType.DATA_ERROR) or MessagePromptType.FILE_NOT_FOUND =>
                [new(m_retryLabel, OnMessagePromptConfirm), new(m_helpLabel, () => AskForHelp(type))],
            _ => [new(captions?.OKText ?? "UI_OK", OnMessagePromptConfirm)],
        };
        MessageBox.Custom(prompt.Text, args, null, answers);
    }

    /// <summary>Removes the <see cref="AdditionalUnlockCodes"/>, so that the content check succeeds without the download.</summary>
    public void DynamicPatchDownloadLater()
    {
        OnDownloadLaterClicked?.Invoke();
        m_forceProgressBarOff = true;
        Patcher.RemoveUnlockCodes(AdditionalUnlockCodes);
        AdditionalUnlockCodes = null;
        OnMessagePromptDeny();
    }

    public IEnumerator DelayMessagePrompt(MessagePromptType type)
    {
        var delay = m_messagePromptShown ? m_dialogTimeDelayTime : m_dialogFirstTimeDelayTime;
        m_messagePromptShown = true;
        yield return Wait.RealSeconds(delay);
        ShowMessagePrompt(type);
    }

    /// <summary>Returns the size in the largest suitable unit, rounded to a whole number.</summary>
    internal string SizeText(ulong bytes)
    {
        var (unit, shift) = bytes switch
        {
            >= 1 << 30 => (m_sizeGB, 30),
            >= 1 << 20 => (m_sizeMB, 20),
            >= 1 << 10 => (m_sizeKB, 10),
            _ => (m_sizeBytes, 0),
        };
        var args = new MadlibBlock();
        args.AddArg("SIZE", (long)Math.Round(bytes / (double)(1L << shift)));
        return unit.GetStringWithFormat(args);
    }

    protected override void OnStarted()
    {
        LoadingScreen.Show();
        foreach (var picture in m_picturesAhead)
            StartRoutine(AssetFactory.Instance.AsyncLoadAsset<Texture>(picture, onLoaded: null));
        base.OnStarted();
        if (FromSplashScreen)
            GameManager.SetLaunchFrameRate();
        else
            GameManager.SetTargetFrameRate();
    }

    protected override void ShowPrivacyPolicy()
    {
        if (m_privacyPolicyUI != tid.NULL && UIManager.Instance.OpenUI(m_privacyPolicyUI) is { } screen)
            StartRoutine(WaitForClose(screen));
        else
            base.ShowPrivacyPolicy();
    }

    protected override IEnumerator WaitForLogin(Action onLoginError)
    {
        yield return SaveCheck.Run();
        try
        {
            LoginManager.HasError = false;
            LoginManager.VerifyCreate();
            PersistManager.HasError = false;
            PersistManager.VerifyCreate();
            MarketingDispatcher.HasError = false;
            MarketingDispatcher.VerifyCreate();
        }
        catch (Exception fault)
        {
            sm_log.Error("The login can't start", fault);
            onLoginError();
            yield break;
        }
        while (!LoginManager.Instance.HasLoggedIn)
            yield return null;
        CoreManagers.FindManager<IAnalyticsService>()?.LogFirstLaunch();
    }

    protected override void DisplayMessagePrompt(MessagePromptType type)
    {
        if (FromSplashScreen)
            ShowMessagePrompt(type);
        else
            Runnable.Run(DelayMessagePrompt(type), nameof(DelayMessagePrompt));
    }

    protected override void DisplayDownloadPrompt(MessagePromptType type, ulong totalDownloadSize)
    {
        var args = new MadlibBlock();
        args.AddWords("SIZE", () => SizeText(totalDownloadSize));
        MessageBox.OKCancel(GetMessagePrompt(type).Text, OnMessagePromptConfirm, OnMessagePromptDeny, args);
    }

    protected override void UpdateStatus(LocalizationText? status) => Show(m_statusLabel, status);

    protected override void UpdateLoopingText(LocalizationText? text) => Show(m_loopingLabel, text);

    protected override void EnableProgressUI(bool enabled) => m_totalProgressBar.Anchor.IsActive = enabled && !m_forceProgressBarOff;

    protected override void OnValuesUpdated()
    {
        m_totalProgressBar.Bar.Fill = TotalProgressPercent;
        m_totalProgressBar.Label.SetMadlibArgs("CUR", (int)Math.Round(TotalProgressPercent * 100), false);
        m_totalProgressBar.Label.SetMadlibArgs("MAX", 100, true);
    }

    private static void Show(Label label, LocalizationText? text)
    {
        label.Owner.IsActive = !text.IsNullOrEmpty();
        if (!text.IsNullOrEmpty())
            label.SetText(text);
    }

    private static string Diagnostics() => string.Join('\n',
        $"Time: {Clock.UtcNow.ToString("u", CultureInfo.InvariantCulture)}",
        $"Reachability: {Reachability.CurrentStatus}",
        $"Connectivity Strength: {Connectivity.Instance.RawStrength}",
        $"Client version: {ClientVersion.ConfigVersion}");

    private IEnumerator WaitForClose(UIScreen screen)
    {
        yield return Wait.Until(() => !screen.Alive() || screen.State == UIState.Closed);
        PrivacyPolicyOptedIn = true;
    }

    /// <summary>The boot is still waiting, so it tries again as soon as the support form is closed, or can't be opened.</summary>
    private void AskForHelp(MessagePromptType type)
    {
        if (CoreManagers.FindManager<ISupportDesk>() is { } desk)
            desk.OpenSupportTicket(default, $"{type}", OnMessagePromptConfirm);
        else
            MessageBox.Custom(m_cannotOpenTicket, new ButtonConfig(m_retryLabel, OnMessagePromptConfirm));
    }
}
