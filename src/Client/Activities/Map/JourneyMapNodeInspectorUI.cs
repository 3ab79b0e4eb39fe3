namespace MORV.Client;

/// <summary>The inspector for a journey: its rewards, a button to start it, and one to sweep it if it was completed before.</summary>
public sealed class JourneyMapNodeInspectorUI : MapNodeInspectorUI
{
    [FromLayout] private readonly Button m_instantWinButton = null!;

    protected override void SetAsComingSoon()
    {
        m_instantWinButton.Owner.IsActive = false;
        base.SetAsComingSoon();
    }

    protected override LocalizationText GetCaption(BoardTemplate board) =>
        Session.IsBoardActive(board.TID) ? "MAP_JOURNEY_UNDER_WAY" : "MAP_JOURNEY";

    protected override void RefreshButtons(bool isValid, bool isInProgress, bool canRestart, bool wasEverCompleted)
    {
        m_startBtnGroup.Owner.IsActive = true;
        m_startBtnGroup.SetInitialInteractableState(!isInProgress);
        m_startBtnGroup.SetInteractable(isValid && m_isUnlocked);

        // The button isn't the primary one after a completed journey. Otherwise pressing Space once more would restart the journey by accident.
        m_startBtnGroup.SetStyle(canRestart ? "secondary" : "primary");
        m_instantWinButton.Owner.IsActive = wasEverCompleted && m_boardTemplate?.SweepCost is not null;
    }

    protected override void RefreshRewards() =>
        ShowRewards(m_boardTemplate!.GetStoryQuest(m_boardTemplate.StoryStepCount - 1, 0), nameof(JourneyMapNodeInspectorUI));

    protected override void OnStartButtonClicked()
    {
        var boardTID = m_boardTemplate!.TID;
        var other = Session.BoardSaveData.CurrentJourneyBoard;
        if (other == tid.NULL || other == boardTID)
            EnterJourney(boardTID);
        else
            MessageBox.YesNo("MAP_OTHER_JOURNEY", () => EnterJourney(boardTID), madlibs: Describe(other), icon: "map");
    }

    protected override void OnContinueButtonClicked()
    {
        var boardTID = m_boardTemplate!.TID;
        if (Session.BoardSaveData.CurrentJourneyBoard != boardTID)
            PlayerDataManager.Instance.EnterBoardJourney(boardTID, onSuccess: null, new SilentNetworkErrorHandler());
        GoToBoard(boardTID);
    }

    private static void GoToBoard(int boardTID) => GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));

    /// <summary>Enters a journey. If it was completed, its board is reset first.</summary>
    private static void EnterJourney(int boardTID)
    {
        var player = PlayerDataManager.Instance;
        if (Session.HasCompletedBoard(boardTID))
        {
            player.ResetBoardJourney([boardTID], () => EnterJourney(boardTID), Errors());
            return;
        }

        player.EnterBoardJourney(boardTID, _ =>
        {
            player.QueueBoardResync(boardTID);
            GoToBoard(boardTID);
        }, Errors());

        NetworkErrorHandler Errors() => new AlwaysReloadNetworkErrorHandler(() => EnterJourney(boardTID));
    }

    [FromLayout]
    private void OnInstantWinClicked() => SweepInspectorUI.OpenUI(m_boardTemplate!);
}
