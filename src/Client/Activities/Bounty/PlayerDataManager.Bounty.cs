namespace MORV.Client;

// The bounty board.
public sealed partial class PlayerDataManager
{
    private const int BOUNTY_BOARD_UPDATE_TIME = 10;
    private const string BOUNTY_POLL = "PollForBountyBoardUpdate";

    // The board of the bounty that was entered last. It counts as being played until the game mode ends, even during battles.
    private int m_bountyBoardTID;

    /// <summary>Starts a bounty, or returns to it, and goes to its board.</summary>
    /// <param name="onSuccess">Receives the board, just before the game goes there.</param>
    public void EnterBountyBoard(string bountyID, NetworkErrorHandler errorHandler, Action<int>? onSuccess) =>
        RequestAndApply<EnterBountyBoardResponse>(BOARD_SERVICE, nameof(EnterBountyBoard),
            new EnterBountyBoardRequest { BountyID = bountyID }, errorHandler, answer =>
        {
            onSuccess?.Invoke(answer.BountyData!.BoardTID);
            StartBountyBoard(answer.BountyData!);
        });

    /// <summary>Goes to the board of a bounty that is under way.</summary>
    public void StartBountyBoard(BountyBoardSaveData.BountySaveData bounty)
    {
        Session.SetCurrentGameMode(Session.BountyBoardSettings);
        m_bountyBoardTID = bounty.BoardTID;
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(bounty.BoardTID)));
    }

    public void CheckForBountyBoardUpdates(Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestBounties(nameof(CheckForBountyBoardUpdates), CreateBountyBoardPollRequest(), onSuccess, errorHandler);

    public void StartBountyBoardPoll() => StartPoll(
        new(BOUNTY_BOARD_UPDATE_TIME, BOUNTY_POLL, BountyBoardPollingResponseHandler, ShouldSendBountyBoardPoll)
        {
            RequestDataProvider = CreateBountyBoardPollRequest,
        });

    [PublicAPI]
    public void StopBountyBoardPoll() => StopPoll(BOUNTY_POLL);

    public void RestartBountyBoardPoll() => StartBountyBoardPoll();

    public BountyBoardUpdatePollRequest CreateBountyBoardPollRequest() =>
        new() { CurrentBoardTID = Session.IsBountyMode ? m_bountyBoardTID : 0 };

    public bool BountyBoardPollingResponseHandler(object? request, object? response)
    {
        if (response is UpdateBountyBoardStateResponse)
            return ApplyPollAnswer(BOUNTY_POLL, BOUNTY_POLL, response);
        ServiceManager.LogError(PlayerDataResponseStatus.SendError, $"Error sending {BOUNTY_POLL}", BOUNTY_POLL);
        return false;
    }

    /// <summary>Sends any request whose answer contains all bounties.</summary>
    private void RequestBounties(string call, object message, Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<UpdateBountyBoardStateResponse>(
            BOARD_SERVICE, call, message, errorHandler, _ => onSuccess?.Invoke(Session.BoardSaveData.BountyBoardData));

    [StartsWithGame]
    private void AddBountyBoardPoll() => OnPollsStart += RestartBountyBoardPoll;

    private static bool ShouldSendBountyBoardPoll()
    {
        // Don't poll at the title screen: the service would count the current bounty as left, but the player may still continue it.
        if (!Session.CMAControlledFeatures.EnableBountyBoards || !Session.AreBountyBoardsUnlocked
            || (GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is LobbyPhase))
            return false;

        var data = Session.BoardSaveData.BountyBoardData;
        return data.HasActiveBountySessions || data.IsRefreshDue(Session.UtcNow)
            || ClockBounds.IsAhead(data.NextRefreshTime, Session.UtcNow.AddSeconds(Session.BountyBoardSettings.m_bountyRefreshTime));
    }
}
