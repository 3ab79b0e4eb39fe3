using static MORV.Shared.BountyBoardSaveData;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets players take on bounties.</summary>
[Api(BOARD_SERVICE)]
internal sealed class BountyCalls(Call call)
{
    public UpdateBountyBoardStateResponse CheckForBountyBoardUpdates(BountyBoardUpdatePollRequest asked) =>
        new BountyUpdater(call).PollForBountyBoardUpdate(asked);

    /// <summary>The first entry costs an attempt. Returning to a bounty that was begun is free.</summary>
    public EnterBountyBoardResponse EnterBountyBoard(EnterBountyBoardRequest asked)
    {
        var data = call.Session.BoardSaveData.BountyBoardData;
        var bounty = data.FindBountyByID(asked.BountyID) ?? throw new Refusal(InvalidBountyID);
        Refusal.Unless(bounty.State != BountyState.Completed, BountyAlreadyCompleted);

        GameBoardStateSaveData? state = null;
        if (bounty.State == BountyState.NotStarted)
        {
            Refusal.Unless(data.AttemptsRemaining > 0, AttemptsExhausted);
            data.m_attemptsRemaining--;
            state = BoardSetUp.LayOut(call.Changes, bounty.BoardTID, proxyTileTID: bounty.BountyTileTID);
            Refusal.Unless(state.m_tileData.Any(tile => tile is ProxyTileSaveData), BountyProxyTileNotFound);
        }

        bounty.m_state = BountyState.InSession;
        return new() { BountyData = bounty, AttemptsRemaining = data.AttemptsRemaining, NewBoardData = state };
    }

    /// <summary>Called when the story of a bounty's board is completed. If a developer has opened the board, there may be no bounty for it.</summary>
    internal static void Complete(BoardVisit visit)
    {
        if (visit.Session.GetBounty(visit.Game.BoardTID) is not { } bounty)
            return;
        bounty.m_state = BountyState.Completed;
        visit.Grant(bounty.Rewards, AccountingHelpers.BOUNTY_BOARD_COMPLETE_REWARD);
        visit.Changes.RemoveMercenaries(visit.Session.BountyBoardSettings.TID, AccountingHelpers.BOUNTY_BOARD_COMPLETE_REWARD);
        visit.Changes.ChangeBounties();
    }
}
