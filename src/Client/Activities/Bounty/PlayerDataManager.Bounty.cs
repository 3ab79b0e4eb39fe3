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
        RequestAndApply<EnterBountyBoardResponse>(BOARD_SERVICE, nameof(EnterBountyBoard),
            new EnterBountyBoardRequest { BountyID = bountyID }, errorHandler, answer =>
        {
            Session.SetCurrentGameMode(Session.BountyBoardSettings);
            m_bountyBoardTID = answer.BountyData!.m_boardTID;
            onSuccess?.Invoke(m_bountyBoardTID);
        });

    /// <summary>Back onto the board of a bounty that was begun.</summary>
    public void StartBountyBoard(BountyBoardSaveData.BountySaveData bounty)
    {
        Session.SetCurrentGameMode(Session.BountyBoardSettings);
        m_bountyBoardTID = bounty.BoardTID;
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(bounty.BoardTID)));
    }

    public void CheckForBountyBoardUpdates(Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestBounties(nameof(CheckForBountyBoardUpdates), CreateBountyBoardPollRequest(), onSuccess, errorHandler);

    public void StartBountyBoardPoll() => StartPoll(new(BOUNTY_BOARD_UPDATE_TIME, BOUNTY_POLL,
        (_, answer) => ApplyPollAnswer(BOUNTY_POLL, BOUNTY_POLL, answer), ShouldSendBountyBoardPoll) { RequestDataProvider = CreateBountyBoardPollRequest });

    public void StopBountyBoardPoll() => StopPoll(BOUNTY_POLL);

    public void RestartBountyBoardPoll() => StartBountyBoardPoll();

    /// <summary>Any call that is answered with all bounties.</summary>
    private void RequestBounties(string call, object message, Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<UpdateBountyBoardStateResponse>(
            BOARD_SERVICE, call, message, errorHandler, _ => onSuccess?.Invoke(Session.BoardSaveData.BountyBoardData));

    private BountyBoardUpdatePollRequest CreateBountyBoardPollRequest() =>
        new() { CurrentBoardTID = Session.IsBountyMode ? m_bountyBoardTID : 0 };

    [StartsWithGame]
    private void AddBountyBoardPoll() => OnPollsStart += RestartBountyBoardPoll;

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
