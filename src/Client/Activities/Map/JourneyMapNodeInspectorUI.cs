namespace MORV.Client;

/// <summary>A journey: what lies at its end, the way onto it, and once it has been walked the sweep.</summary>
public sealed class JourneyMapNodeInspectorUI : MapNodeInspectorUI
{
    private readonly Button m_instantWinButton = null!;

    protected override void Refresh(MapNodePreview preview, Button start, MadlibBlock values, bool isUnlocked)
    {
        preview.SetCaption(Session.IsBoardActive(Board.TID) ? "MAP_JOURNEY_UNDER_WAY" : "MAP_JOURNEY", values);
        preview.ShowRewards("MAP_END_REWARDS", Board.GetStoryQuest(Board.StoryStepCount - 1, 0));
        m_instantWinButton.Owner.IsActive = Board.m_sweepCost is not null && Session.WasAdventurePreviouslyCompleted(Board.TID);
    }

    /// <summary>A journey that was played to its end is laid out afresh first.</summary>
    private static void SetOut(int boardTID)
    {
        var player = PlayerDataManager.Instance;
        if (Session.HasCompletedBoard(boardTID))
        {
            player.ResetBoardJourney([boardTID], () => SetOut(boardTID), Errors());
            return;
        }

        player.EnterBoardJourney(boardTID, _ =>
        {
            player.QueueBoardResync(boardTID);
            GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));
        }, Errors());

        NetworkErrorHandler Errors() => new AlwaysReloadNetworkErrorHandler(() => SetOut(boardTID));
    }

    private void OnStartButtonClicked()
    {
        var (boardTID, other) = (Board.TID, Session.BoardSaveData.m_currentJourneyBoard);
        if (other == tid.NULL || other == boardTID || Session.IsBoardActive(boardTID))
            SetOut(boardTID);
        else
            MessageBox.Custom("MAP_OTHER_JOURNEY", Describe(other), "map", new("MAP_SET_OUT", () => SetOut(boardTID)), new("UI_CANCEL"));
    }

    private void OnInstantWinClicked() => SweepInspectorUI.OpenUI(Board);
}
