using Platform.Patch;

namespace MORV.Client;

// Questions that stop the boot until the player has answered.
public abstract partial class UIPatching
{
    private const string PATCH_PROMPT = "PATCHPROMPT";

    /// <summary>If false, every question except the one about the download size is confirmed automatically.</summary>
    [FromLayout] private readonly bool m_useMessagePrompts = true;

    [FromLayout] private readonly List<MessagePromptData> m_messagePrompts = [];
    [FromLayout] private readonly LocalizationText m_defaultMessagePrompt = new();

    private MessagePromptType m_currentMessageType;
    private Stage m_retryStage;
    private bool m_patchingError, m_mobileDownloadAllowed;
    private uint m_promptCount;
    private double m_promptTime, m_lastPromptTime;

    public static MessagePromptType GetMessageType(AssetDownloadResultCode errorCode) => errorCode switch
    {
        AssetDownloadResultCode.CrcMismatch => MessagePromptType.CRC_MISMATCH,
        AssetDownloadResultCode.TimedOut or AssetDownloadResultCode.LowPriorityTimeOut => MessagePromptType.TIMED_OUT,
        AssetDownloadResultCode.WWWError => MessagePromptType.WWW_ERROR,
        AssetDownloadResultCode.DataError => MessagePromptType.DATA_ERROR,
        AssetDownloadResultCode.FileNotFound => MessagePromptType.FILE_NOT_FOUND,
        AssetDownloadResultCode.UnableToCacheBundle or AssetDownloadResultCode.NotEnoughDiskSpace =>
            MessagePromptType.NOT_ENOUGH_DISK_SPACE,
        _ => MessagePromptType.RESTART_REQUIRED,
    };

    public MessagePromptData GetMessagePrompt(MessagePromptType type) =>
        m_messagePrompts.Find(prompt => prompt?.PromptType == type) ?? new(type, m_defaultMessagePrompt);

    public void OpenMessagePrompt(MessagePromptType type, Stage retryStage)
    {
        sm_log.Status($"OpenMessagePrompt - {type} RetryStage - {retryStage}");
        m_currentMessageType = type;
        m_retryStage = retryStage;
        m_lastPromptTime = Clock.RealNow;
        m_stallList.Add(Stall.UserInput);
        m_promptCount++;
        if (type == MessagePromptType.REPORT_DOWNLOAD_SIZE)
        {
            DisplayDownloadPrompt(type, Patcher.DetermineDownloadSize());
        }
        else if (m_useMessagePrompts)
        {
            PatchAnalytics.LogEvent(
                PATCH_PROMPT, $"{type}", $"{retryStage}", PatchAnalytics.AppVersion, SessionID!, $"{Reachability.CurrentStatus}");
            DisplayMessagePrompt(type);
        }
        else
        {
            OnMessagePromptConfirm();
        }
    }

    public void OnMessagePromptConfirm()
    {
        EndPrompt();
        switch (m_currentMessageType)
        {
            case MessagePromptType.NONE:
                break;
            case MessagePromptType.GAME_UPDATE_REQUIRED:
                Quit(AssetFactoryPatcher.QuitForUpdate);
                break;
            case MessagePromptType.NOT_ENOUGH_DISK_SPACE:
                Quit(App.Current.Quit);
                break;
            case >= MessagePromptType.REACHABILITY_NO_CONNECTION and <= MessagePromptType.REACHABILITY_MOBILE_FULL:
                m_patchingError = false;
                CheckReachability(silent: false);
                break;
            default:
                m_patchingError = false;
                NextStage = m_retryStage;
                OnPatchingRestart();
                break;
        }
    }

    public void OnMessagePromptDeny()
    {
        EndPrompt();
        m_mobileDownloadAllowed |= m_currentMessageType == MessagePromptType.REACHABILITY_MOBILE_FULL;
        if (m_currentMessageType is MessagePromptType.NOT_ENOUGH_DISK_SPACE or MessagePromptType.REPORT_DOWNLOAD_SIZE)
            Quit(App.Current.Quit);
        else if (m_currentMessageType is not (MessagePromptType.NONE or MessagePromptType.GAME_UPDATE_REQUIRED))
            NextStage = m_retryStage;
    }

    protected virtual void DisplayMessagePrompt(MessagePromptType type) => OnMessagePromptConfirm();

    /// <param name="totalDownloadSize">In bytes.</param>
    protected abstract void DisplayDownloadPrompt(MessagePromptType type, ulong totalDownloadSize);

    protected virtual void OnPatchingRestart() { }

    protected virtual void OnReachabilityCheckSilent(ReachabilityStatus status) => m_stallList.Remove(Stall.ReachabilityCheck);

    protected virtual void OnReachabilityCheck(ReachabilityStatus status)
    {
        m_stallList.Remove(Stall.ReachabilityCheck);
        if (AskAboutReachability(m_retryStage))
            NextStage = m_retryStage;
    }

    private void CheckReachability(bool silent)
    {
        m_stallList.Add(Stall.ReachabilityCheck);
        if (silent)
            StartRoutine(AwaitFirstCheck());
        else
            Reachability.Check(OnReachabilityCheck);
    }

    /// <summary>Uses the result of the check that started with the shipped bundles, because that was only a moment ago.</summary>
    private IEnumerator AwaitFirstCheck()
    {
        while (!m_hasReachabilityStatus)
            yield return null;
        OnReachabilityCheckSilent(Reachability.CurrentStatus);
    }

    /// <returns>True if the connection is good enough. The player isn't asked then.</returns>
    private bool AskAboutReachability(Stage retryStage)
    {
        var obstacle = Reachability.CurrentStatus switch
        {
            ReachabilityStatus.No_Connection => MessagePromptType.REACHABILITY_NO_CONNECTION,
            ReachabilityStatus.WiFi_Limited or ReachabilityStatus.Mobile_Limited => MessagePromptType.REACHABILITY_LIMITED,
            ReachabilityStatus.Mobile_Full when !m_mobileDownloadAllowed => MessagePromptType.REACHABILITY_MOBILE_FULL,
            _ => MessagePromptType.NONE,
        };
        if (obstacle != MessagePromptType.NONE)
            OpenMessagePrompt(obstacle, retryStage);
        return obstacle == MessagePromptType.NONE;
    }

    private void AskAboutError(AssetDownloadResultCode error, Stage retryStage)
    {
        if (AskAboutReachability(retryStage))
            OpenMessagePrompt(GetMessageType(error), retryStage);
    }

    private void EndPrompt()
    {
        m_stallList.Remove(Stall.UserInput);
        m_promptTime += Clock.RealNow - m_lastPromptTime;
    }

    /// <summary>Skips all further stages, because the app only ends after this frame.</summary>
    private void Quit(Action quit)
    {
        NextStage = Stage.Completed;
        quit();
    }
}
