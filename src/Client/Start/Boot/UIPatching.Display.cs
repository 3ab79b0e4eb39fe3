using Platform.Patch;

namespace MORV.Client;

// What the player sees while waiting: a status line, the progress of a download, and texts to read.
public abstract partial class UIPatching
{
    [FromLayout] private readonly Label? m_versionLabel;
    [FromLayout] private readonly LocalizationText m_statusTextInitializing = new(), m_statusTextLoading = new(), m_statusTextDownloading = new();
    [FromLayout] private readonly LocalizationText m_statusTextStarting = new(), m_statusTextError = new(), m_statusTextChecking = new();
    [FromLayout] private readonly LocalizationText m_statusTextVerifying = new(), m_statusTextLoggingIn = new();
    [FromLayout] private readonly float m_loopingTextDelaySeconds = 5;
    [FromLayout] private readonly List<LocalizationText> m_loopingTextList = [];

    private bool m_loopingTextStarted;
    private int m_loopingTextCurrentIndex = -1;

    /// <summary>From 0 to 1.</summary>
    public float TotalProgressPercent { get; private set; }

    protected virtual bool LoopingTextEnabled => m_loopingTextList.Count > 0;

    /// <param name="status">Null to show nothing.</param>
    protected virtual void UpdateStatus(LocalizationText? status) { }

    /// <inheritdoc cref="UpdateStatus"/>
    protected virtual void UpdateLoopingText(LocalizationText? text) { }

    protected virtual void EnableProgressUI(bool enabled) { }

    protected virtual void OnValuesUpdated() { }

    protected virtual void ClearProgressOverlay() { }

    public virtual void OnPatchUpdate(AssetFactoryPatcher sender, PatchEventArgs args)
    {
        var isDownloading = args is { Event: DownloadEvent.Progress, RequiresProgressBar: true };
        EnableProgressUI(isDownloading);
        m_patchingError |= args.Event == DownloadEvent.Error;
        if (isDownloading || args.Event == DownloadEvent.Error)
            UpdateStatus(isDownloading ? m_statusTextDownloading : m_statusTextError);
        if (isDownloading || args.Event is DownloadEvent.Error or DownloadEvent.Started or DownloadEvent.Exiting)
            UpdateValues(args);
    }

    protected virtual void UpdateValues(PatchEventArgs args)
    {
        TotalProgressPercent = args.OverallProgress;
        OnValuesUpdated();
    }

    protected virtual void StartLoopingText()
    {
        if (m_loopingTextStarted || !LoopingTextEnabled)
            return;
        m_loopingTextStarted = true;
        StartRoutine(DisplayLoopingText());
    }

    /// <summary>Shows the texts at random, but never the same one twice in a row.</summary>
    protected virtual IEnumerator DisplayLoopingText()
    {
        while (true)
        {
            if (!LocalizationLoadingInProgress)
            {
                var index = VisualRandom.Shared.Next(m_loopingTextList.Count);
                m_loopingTextCurrentIndex = index == m_loopingTextCurrentIndex ? (index + 1) % m_loopingTextList.Count : index;
                UpdateLoopingText(m_loopingTextList[m_loopingTextCurrentIndex]);
            }
            yield return Wait.RealSeconds(m_loopingTextDelaySeconds);
        }
    }

    /// <returns>Null to leave the line unchanged.</returns>
    private LocalizationText? StatusOf(Stage stage) => stage switch
    {
        Stage.Load_Localization_PrePatchComplete => m_statusTextInitializing,
        Stage.InitialLogin => m_statusTextLoggingIn,
        Stage.Check_Login or Stage.Check_PatchingExperience or Stage.Check_MainGame or Stage.Check_GDSUpdateOnWeb
            or Stage.Check_Content => m_statusTextChecking,
        Stage.Verify_Login or Stage.Verify_PatchingExperience or Stage.Verify_MainGame or Stage.Verify_GDSUpdateOnWeb
            or Stage.Verify_Content => m_statusTextVerifying,
        Stage.Load_Login or Stage.Load_Localization_PostPatch or Stage.Load_Localization_PostPatchComplete
            or Stage.Load_MainGame => m_statusTextLoading,
        Stage.GameStart => m_statusTextStarting,
        _ => null,
    };
}
