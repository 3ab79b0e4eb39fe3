namespace MORV.Client;

/// <summary>The screen half of the twilight halls: in the list of events, as a place where things can be found, and as a game mode.</summary>
internal sealed class TwilightHallsOnScreen(TwilightHallsActivityTemplate rule)
    : ActivityOnScreen<TwilightHallsActivityTemplate>(rule), IGameModeOnScreen
{
    private const string LOADING_ID = "TWILIGHTHALLS_ACTIVITY_TEMPLATE_LOADING";

    public HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.TwilightHalls;

    public bool EndsWithDefeat => true;

    private static ActivitySaveDataContainer Data => Session.ActivitySaveData;

    protected override void Open(MORVActivityInstance instance) => UIManager.OpenTracked<TwilightHallsUI>(Rule.m_startUITID)?.Initialize();

    /// <summary>Shows the rewards of a session that ended without them, because the game was closed or the halls have closed meanwhile.</summary>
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
        Session.LocSettings.TwilightHallsLockedText;

    public void ShowExitWarning(Action? switchModeCallback, Action? onCancel) => MessageBox.Custom(
        Session.LocSettings.TwilightHallsExitWarning, null, "door",
        new(Session.LocSettings.StayButtonLabel, onCancel),
        new(Session.LocSettings.ExitButtonLabel, () => OpenCompleteUI(isWin: false, switchModeCallback, switchModeCallback, tid.NULL))
        { IsCostly = true });

    public bool TryRestoreSession(GameSession session)
    {
        var data = session.ActivitySaveData;
        if (!data.TwilightHallsSessionActive || session.ActivityState.GetActivity(Rule.TID) is not { IsActive: true })
            return false;
        SessionRestoreHelpers.AskToContinue(
            session.LocSettings.RestoreTwilightHallsSessionConfirmationText, () => TryEnterTwilightHalls(data.CurrentTwilightHallsDifficulty),
            () => EndTwilightHallsSession(SessionRestoreHelpers.GoToHomePhase), "door");
        return true;
    }

    public void EnterTwilightHalls(int difficulty)
    {
        Session.SetCurrentGameMode(Rule);
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(Rule.GetDifficultyLevel(difficulty)!.BoardTID)));
    }

    /// <summary>Claims the session's rewards, ends the session if it's still active, and shows the rewards.</summary>
    /// <param name="onError">Called if there is nothing to show.</param>
    /// <param name="boardTID">0 for the current board.</param>
    public void OpenCompleteUI(bool isWin, Action? onUIClose, Action? onError, int boardTID)
    {
        LoadingOverlay.Push(LOADING_ID);
        ClaimRewards(isWin, onUIClose, onError, boardTID);
    }

    /// <summary>Ends the session. If it has already ended, this only calls back.</summary>
    public void EndTwilightHallsSession(Action? onComplete) => MORVActivityManager.Instance.EndTwilightHallsSession(
        Rule.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => EndTwilightHallsSession(onComplete)), () =>
        {
            if (!Data.TwilightHallsSessionActive)
                onComplete?.Invoke();
        });

    private static void OpenMissedCompleteUI(MORVActivityInstance instance, Action callback)
    {
        if (instance.Template is TwilightHallsActivityTemplate halls)
            new TwilightHallsOnScreen(halls).OpenCompleteUI(Data.TwilightHallsSuccess, callback, callback, halls.GetBoardOfLatestSession(Session));
        else
            callback();
    }

    // After an error, the error handler decides what happens: it retries, or reloads the player's data.
    private void ClaimRewards(bool isWin, Action? onUIClose, Action? onError, int boardTID) => MORVActivityManager.Instance.ClaimRewards(
        Rule.TID, new ActivityAlwaysReloadNetworkErrorHandler(() => OpenCompleteUI(isWin, onUIClose, onError, boardTID)),
        (instance, answer, rewards) =>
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
        var isKnown = Rule.IsTwilightHallsBoard(boardTID);
        if (isKnown && isWin && RewardsUI.OpenUI(rewards, RewardsUI.Type.Treasure, onUIClose) is not null)
            return;
        if (isKnown && !isWin && UIManager.OpenTracked<TwilightHallsDefeatUI>(Rule.m_defeatUITID) is { } screen)
        {
            screen.Initialize(Rule, onUIClose, rewards);

            // If the player left through the list of places, that list is still open on top of this screen.
            UIManager.CloseAllAbove(screen);
        }
        else
        {
            onError?.Invoke();
        }
    }

    private void TryEnterTwilightHalls(int difficulty)
    {
        // The halls may have closed while the player was being asked.
        if (Data.TwilightHallsSessionActive)
            EnterTwilightHalls(difficulty);
        else
            MessageBox.OK(Session.LocSettings.RestoreActiveSessionEventEndedErrorText, SessionRestoreHelpers.GoToHomePhase, icon: "clock");
    }

    private void OpenTwilightHallsViaHomePhase() =>
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.TwilightHalls, Rule.TID));
}

[Opens(HomePhase.Destination.TwilightHalls)]
internal sealed class TwilightHallsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info) =>
        MORVActivityManager.Instance.GetActiveActivity<TwilightHallsActivityTemplate, MORVActivityInstance>()?.HandleHUDIconClicked();
}

internal sealed class PresentTwilightHallsSkillCheckOnScreen(PresentTwilightHallsSkillCheckAction rule)
    : OnScreen<PresentTwilightHallsSkillCheckAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => SkillCheckUI.OpenUI(steps.Game, Rule.Card, complete));
}

internal sealed class ShowTwilightHallsCompleteUIOnScreen(ShowTwilightHallsCompleteUIAction rule)
    : OnScreen<ShowTwilightHallsCompleteUIAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        var session = steps.Game.GameSession;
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
