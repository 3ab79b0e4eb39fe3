using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>
/// The game's own tutorial manager. It provides the data that tutorials can use, and decides what the player is told if a call fails.
/// </summary>
[StartsWithGame]
public sealed class MORVTutorialServiceManager : TutorialServiceManager, ITutorialService
{
    private const string SKIP_FTUE_CR = "SkipFUTE";
    private const string ATTRIBUTION_TUTORIAL_COMPLETION = "af_tutorial_completion";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MORVTutorialServiceManager));

    [PublicAPI] public static new MORVTutorialServiceManager? Instance => TutorialServiceManager.Instance as MORVTutorialServiceManager;

    public bool HasActiveTutorial => ActiveTutorial is not null;

    public bool HasQueuedTutorials => QueuedTutorials.Count > 0;

    public bool CanStartQueuedTutorial => HasStartableTutorial();

    public void Initialize(MORVTutorialSaveData saveData) => Initialize(saveData.ToInitData());

    /// <summary>Returns false for an unknown tutorial. If a developer has switched tutorials off, returns true for all.</summary>
    public bool IsTutorialCompleteByTID(int tutorialTID) => !Session.TutorialSaveData.CSRTutorialsEnabled
        || AssetCacher.Instance.CacheAsset<TutorialNodeGraphTemplate>(tutorialTID) is { } tutorial && IsTutorialComplete(tutorial.CompletionID);

    public void QueueTutorial(int tutorialTID) => QueueTutorial(tutorialTID, ignoreComplete: false);

    /// <summary>Does nothing if a developer has switched tutorials off for this player.</summary>
    public override void QueueTutorial(TutorialNodeGraphTemplate? tutorial, bool ignoreComplete)
    {
        if (Session.TutorialSaveData.CSRTutorialsEnabled)
            base.QueueTutorial(tutorial, ignoreComplete);
    }

    /// <summary>Whether this is one of the first tutorials for a new player. Each of these starts another one at its end.</summary>
    public bool IsFTUETutorial(TutorialNodeGraphTemplate? tutorial) =>
        tutorial?.ServiceCompleteResults.OfType<StartReplayableTutorialResult>().FirstOrDefault() is { } next
            && Session.Loader.LoadAsset<TutorialNodeGraphTemplate>(next.TutorialTID) is not null;

    public void OnTutorialError(string endpointName, TutorialEventParticipantPair pair, TutorialResponseStatus errorCode, Action onRetry)
    {
        TutorialNetworkErrorHandler handler;
        if (IsFTUETutorial(pair.m_tutorial))
        {
            handler = new FTUENetworkErrorHandler(onRetry, errorCode);
        }
        else
        {
            sm_log.Warning($"{pair.m_tutorial.name} is postponed: {endpointName} returned {errorCode}");
            handler = new SilentTutorialNetworkErrorHandler(errorCode);
        }
        handler.EndPointName = endpointName;
        handler.NetworkError(errorCode.ToPlayerDataResponseStatus());
    }

    /// <summary>For developers: stops all tutorials, and continues as if the player had completed the first ones.</summary>
    public void SkipFTUE(Action? lobbyOverrideAction = null) =>
        Runnable.Run(SkipFTUECR(GameManager.Instance.SkipFTUESequenceID, lobbyOverrideAction), SKIP_FTUE_CR);

    public void MORVShutdown() => AbortAllTutorials();

    /// <summary>Also releases everything that tutorials hold back for longer than a single step.</summary>
    public override void AbortAllTutorials()
    {
        base.AbortAllTutorials();
        HoldUpGoalAcceptStep.HoldUp = false;
        CombatHUDUI.TutorialSkillButtonsEnabled = true;
        CombatHUDUI.TutorialSkillButtonsNonInteractable = false;
        if (MORVGuildManager.HasInstance)
            MORVGuildManager.Instance.IsTutorialInProgress = false;
    }

    public IEnumerator SkipFTUECR(int skipTutorialTID, Action? lobbyOverrideAction)
    {
        while (HasActiveTutorial)
        {
            AbortAllTutorials();
            yield return null;
        }
        DialogueManager.Instance.OnDialogueWindowSkipButton();
        if (skipTutorialTID == tid.NULL)
            yield break;

        QueueTutorial(skipTutorialTID, ignoreComplete: true);
        yield return Wait.Until(() => GetQueuedTutorial(skipTutorialTID) is null && IsSettled());
        var isLoading = true;
        PersistManager.Instance.StartPersistence(forceRestart: true, () =>
        {
            PersistManager.Instance.LoadPlayerData();
            isLoading = false;
        });
        yield return Wait.Until(() => !isLoading && PersistManager.Instance.IsReady);
        yield return Wait.Until(IsSettled);

        // The new data leads to the title by itself, and any phase requested before that would be lost.
        yield return Wait.Until(() => GameManager.Instance is { PhaseIsUpdating: true, ArePhasesHalted: false });
        (GameManager.Instance.CurrentGamePhase as LobbyPhase)?.CancelStartup = true;
        GameManager.Instance.SetNextPhase(new LobbyPhase(lobbyOverrideAction));
        if (GameManager.Instance.CurrentGamePhase is CombatPhase { Combat: { HasCompleted: false } battle })
            battle.CSRWinCombat();
    }

    /// <summary>Alerts are updated whenever a tutorial begins or ends, because they wait for it.</summary>
    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        TutorialStateUpdated += AlertDispatcher.Reset;
    }

    protected override EventParticipant? GetTutorialEventParticipant() =>
        GameManager.IsUsable ? new(Session) : null;

    /// <summary>The first tutorials build on each other. All others can also wait for the next opportunity.</summary>
    protected override bool HoldsBackDice(TutorialNodeGraphTemplate tutorial) => IsFTUETutorial(tutorial);

    protected override void OnTutorialCompleted(TutorialNodeGraphTemplate? tutorial)
    {
        if (tutorial is not null && MORVMarketingManager.Instance is { } marketing && tutorial.TID == marketing.AttributionCompleteTutorialTID)
            marketing.PostEvent(ATTRIBUTION_TUTORIAL_COMPLETION);
    }

    protected override void OnTutorialStartError(ServiceResponse? response, TutorialResponseStatus errorCode, TutorialEventParticipantPair pair)
    {
        LogError("StartTutorial returned error", nameof(StartTutorial), errorCode);
        Report(pair.m_tutorial, "error_starting", $"response from server: {(int)errorCode}");
        OnTutorialError(nameof(StartTutorial), pair, errorCode, () =>
        {
            ForgetStartingTutorial();
            StartTutorial(pair);
        });
        if (!IsFTUETutorial(pair.m_tutorial))
            PutOff(pair, errorCode);
    }

    protected override void OnTutorialCompleteError(ServiceResponse? response, TutorialResponseStatus errorCode, TutorialEventParticipantPair pair)
    {
        LogError("CompleteTutorial returned error", nameof(CompleteTutorial), errorCode);
        Report(pair.m_tutorial, "error_ending", $"response from server: {(int)errorCode}");
        OnTutorialError(nameof(CompleteTutorial), pair, errorCode, () => CompleteTutorial(pair));
        if (!IsFTUETutorial(pair.m_tutorial))
            ScheduleRetry(pair);
    }

    private bool IsSettled() => !HasActiveTutorial && !ServiceManager.Instance.BlockingNetworkCommunicationsActive;
}
