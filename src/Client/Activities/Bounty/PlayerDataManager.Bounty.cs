namespace MORV.Client;

// The bounty board.
public sealed partial class PlayerDataManager
{
    private const int BOUNTY_BOARD_UPDATE_TIME = 10;
    private const string BOUNTY_POLL = "PollForBountyBoardUpdate";

    // The bounty that was entered last counts as being played for as long as the game mode lasts, its battles included.
    private int m_bountyBoardTID;

    /// <param name="onSuccess">Gets the board to go to; the bounty board is the game mode by then.</param>
    public void EnterBountyBoard(string bountyID, NetworkErrorHandler errorHandler, Action<int>? onSuccess) =>
        Request<EnterBountyBoardResponse>(BOARD_SERVICE, nameof(EnterBountyBoard),
            new EnterBountyBoardRequest { BountyID = bountyID }, errorHandler, answer =>
        {
            if (answer.BountyData is not { } bounty)
            {
                errorHandler.NetworkError(PlayerDataResponseStatus.ServerResponseCorrupt);
                return;
            }

            Session.BoardSaveData.BountyBoardData.UpdateBounty(bounty);
            Session.BoardSaveData.BountyBoardData.m_attemptsRemaining = answer.AttemptsRemaining;
            if (answer.NewBoardData is { } state)
                Session.AddBoardState(state);
            Session.UpdateGoals(answer.GoalMods);
            Session.SetCurrentGameMode(Session.BountyBoardSettings);
            m_bountyBoardTID = bounty.m_boardTID;
            onSuccess?.Invoke(bounty.m_boardTID);
        });

    public void CheckForBountyBoardUpdates(Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler) =>
        Request<UpdateBountyBoardStateResponse>(BOARD_SERVICE, nameof(CheckForBountyBoardUpdates), CreateBountyBoardPollRequest(),
            errorHandler, answer =>
        {
            Session.UpdateBountyBoardData(answer.NewBountyBoardData);
            UpdateCache(nameof(CheckForBountyBoardUpdates), answer);
            onSuccess?.Invoke(Session.BoardSaveData.BountyBoardData);
        });

    private BountyBoardUpdatePollRequest CreateBountyBoardPollRequest() =>
        new() { CurrentBoardTID = Session.IsBountyMode ? m_bountyBoardTID : 0 };

    private void StartBountyBoardPoll() => StartPoll(new ServicePollingItem(BOUNTY_BOARD_UPDATE_TIME, BOUNTY_POLL, (_, answer) =>
    {
        Session.UpdateBountyBoardData((answer as UpdateBountyBoardStateResponse)?.NewBountyBoardData);
        return ApplyPollAnswer(BOUNTY_POLL, BOUNTY_POLL, answer);
    }, ShouldSendBountyBoardPoll) { RequestDataProvider = CreateBountyBoardPollRequest });

    private static bool ShouldSendBountyBoardPoll()
    {
        // At the title the player may still go back to a bounty that a poll would call left.
        if (!Session.CMAControlledFeatures.EnableBountyBoards || !Session.AreBountyBoardsUnlocked
            || (GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is LobbyPhase))
            return false;

        var data = Session.BoardSaveData.BountyBoardData;
        return data.HasActiveBountySessions || data.IsRefreshDue(Session.UtcNow);
    }
}
