namespace MORV.Client;

/// <summary>The twilight halls on the list of events, among the places where things are found, and as a game mode.</summary>
internal sealed class TwilightHallsOnScreen(TwilightHallsActivityTemplate it)
    : ActivityOnScreen<TwilightHallsActivityTemplate>(it), IGameModeOnScreen
{
    private const string LOADING_ID = "TWILIGHTHALLS_ACTIVITY_TEMPLATE_LOADING";

    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.TwilightHalls;

    public bool EndsWithDefeat => true;

    private static ActivitySaveDataContainer Data => Session.ActivitySaveData;

    protected override void Open(MORVActivityInstance instance) => UIManager.OpenTracked<TwilightHallsUI>(It.m_startUITID)?.Initialize();

    /// <summary>A walk has ended that wasn't paid: the game was closed on it, or the halls have shut meanwhile.</summary>
    public override void CheckForUIToShow(MORVActivityInstance instance)
    {
        if (!Data.TwilightHallsSessionActive && instance.LastSeenProgress < instance.Progress && IsAtHome)
            MORVActivityManager.Instance.QueueUI(instance, OpenMissedCompleteUI);
    }

    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        LeaveModeAndOpen(OpenTwilightHallsViaHomePhase, completeHandler);

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => IsActiveNow;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        WhyClosed(Session.LocSettings.m_twilightHallsLockedText);

    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel) => MessageBox.Custom(
        Session.LocSettings.m_twilightHallsExitWarning, null, "door",
        new(Session.LocSettings.m_exitButtonLabel, () => OpenCompleteUI(isWin: false, switchModeCallback, switchModeCallback, tid.NULL))
        { Style = "secondary" },
        new(Session.LocSettings.m_stayButtonLabel, onCancel));

    public bool TryRestoreSession(GameSession session)
    {
        var (isWalking, walk) = (session.ActivitySaveData.TwilightHallsSessionActive, session.ActivityState.GetActivity(It.TID));
        var difficulty = session.ActivitySaveData.CurrentTwilightHallsDifficulty;

        // The fight that ended a walk may have a full drawer behind it. That opens first, and then the walk is paid.
        if (!isWalking && walk?.LastSeenProgress < walk?.Progress
            && session.GetBoardState(It.GetDifficultyLevel(difficulty)?.BoardTID ?? tid.NULL)?.m_currentTurn?.State is RollStashRewardsState)
        {
            EnterTwilightHalls(difficulty);
            return true;
        }
        if (!isWalking || walk is not { IsActive: true })
            return false;
        MessageBox.Custom(session.LocSettings.m_restoreTwilightHallsSessionConfirmationText, null, "door",
            new("HALLS_GO_BACK", () => TryEnterTwilightHalls(difficulty)),
            new("HALLS_GIVE_UP", () => EndTwilightHallsSession(SessionRestoreHelpers.GoToHomePhase)) { IsCostly = true });
        return true;
    }

    public void EnterTwilightHalls(int difficulty)
    {
        Session.SetCurrentGameMode(It);
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(It.GetDifficultyLevel(difficulty)!.BoardTID)));
    }

    /// <summary>The walk is over: pays it, and shows what that was.</summary>
    /// <param name="onError">Called if there is nothing to show.</param>
    /// <param name="boardTID">0: the one that is being played.</param>
    public void OpenCompleteUI(bool isWin, Action? onUIClose, Action? onError, int boardTID)
    {
        LoadingOverlay.Push(LOADING_ID);
        ClaimRewards(isWin, onUIClose, onError, boardTID);
    }

    /// <summary>One that has ended already stays as it is.</summary>
    public void EndTwilightHallsSession(Action? onComplete) => MORVActivityManager.Instance.EndTwilightHallsSession(
        It.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => EndTwilightHallsSession(onComplete)), () =>
        {
            if (!Data.TwilightHallsSessionActive)
                onComplete?.Invoke();
        });

    private static void OpenMissedCompleteUI(MORVActivityInstance instance, Action callback)
    {
        if (instance.Template is TwilightHallsActivityTemplate halls)
            new TwilightHallsOnScreen(halls).OpenCompleteUI(
                Data.TwilightHallsSuccess, callback, callback, halls.GetDifficultyLevel(Data.CurrentTwilightHallsDifficulty)?.BoardTID ?? tid.NULL);
        else
            callback();
    }

    // After an error the handler has the last word: it tries again, or loads the player's data anew.
    private void ClaimRewards(bool isWin, Action? onUIClose, Action? onError, int boardTID) => MORVActivityManager.Instance.ClaimRewards(
        It.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => OpenCompleteUI(isWin, onUIClose, onError, boardTID)), (instance, answer, rewards) =>
        {
            LoadingOverlay.Pop(LOADING_ID);
            if (instance is null || answer is null)
                return;
            if (Data.TwilightHallsSessionActive)
                EndTwilightHallsSession(Show);
            else
                Show();

            void Show() => OpenCompleteUIInternal(isWin, onUIClose, rewards, onError, boardTID);
        });

    private void OpenCompleteUIInternal(
        bool isWin, Action? onUIClose, InventoryModifyingResponseMessage? modificationMessage, Action? onError, int boardTID)
    {
        if (boardTID == tid.NULL)
            boardTID = (GameManager.Instance.CurrentGamePhase as BoardGamePhase)?.BoardGame?.BoardTID ?? tid.NULL;
        var rewards = modificationMessage?.GetRewards() ?? [];
        var isKnown = It.IsTwilightHallsBoard(boardTID);
        if (isKnown && isWin && RewardsUI.OpenUI(rewards, RewardsUI.Type.Treasure, onUIClose) is not null)
            return;
        if (isKnown && !isWin && UIManager.OpenTracked<TwilightHallsDefeatUI>(It.m_defeatUITID) is { } screen)
        {
            screen.Initialize(It, onUIClose, rewards);

            // Who leaves by the list of places has that still open, and it lies higher.
            UIManager.CloseAllAbove(screen);
        }
        else
        {
            onError?.Invoke();
        }
    }

    private void TryEnterTwilightHalls(int difficulty)
    {
        // The halls may have shut while the question was on the screen.
        if (Data.TwilightHallsSessionActive)
            EnterTwilightHalls(difficulty);
        else
            MessageBox.OK(Session.LocSettings.m_restoreActiveSessionEventEndedErrorText, SessionRestoreHelpers.GoToHomePhase, icon: "clock");
    }

    private void OpenTwilightHallsViaHomePhase() =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.TwilightHalls, It.TID));
}

[Opens(HomePhase.Destination.TwilightHalls)]
internal sealed class TwilightHallsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) =>
        MORVActivityManager.Instance.GetActiveActivity<TwilightHallsActivityTemplate, MORVActivityInstance>()?.HandleHUDIconClicked();
}

internal sealed class PresentTwilightHallsSkillCheckOnScreen(PresentTwilightHallsSkillCheckAction it)
    : OnScreen<PresentTwilightHallsSkillCheckAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => SkillCheckUI.OpenUI(steps.Game, It.Card, complete));
}

internal sealed class ShowTwilightHallsCompleteUIOnScreen(ShowTwilightHallsCompleteUIAction it)
    : OnScreen<ShowTwilightHallsCompleteUIAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var session = steps.Game.GameSession;

        // From here the player goes elsewhere, and the last boss's renown would be shown only on the next board.
        steps.AddStep(new PendingXPStep(), new WaitForPlayerPanelStep());
        return steps.Await(complete =>
        {
            if (session.CurrentGameMode is TwilightHallsActivityTemplate halls)
                new TwilightHallsOnScreen(halls).OpenCompleteUI(session.ActivitySaveData.TwilightHallsSuccess, Leave, Leave, steps.Game.BoardTID);
            else
                complete();

            void Leave()
            {
                complete();
                GameManager.Instance.SetNextPhase(new HomePhase(new(HomePhase.Destination.TwilightHalls)));
            }
        });
    }
}
