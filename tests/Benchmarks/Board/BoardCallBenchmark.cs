namespace MORV.Tests;

/// <summary>
/// Measures a throw on the biggest board through a real call: the service sets the board up, charges the throw, and writes everything to
/// the disk.
/// </summary>
public sealed class BoardCallBenchmark : IBenchmark
{
    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var player = rig.NewPlayer();
        var boardTID = player.Session.BoardSettings.CampaignBoardTIDs[^1];
        rig.Arrange(player, call => call.Session.BoardSaveData.m_currentBoard = boardTID);
        player.Send(BOARD_SERVICE, "LoadNewBoard", new LoadNewBoardRequestMessage { BoardTID = boardTID });

        Figures.Print("service-call-throw", Figures.Median(
            () => player.Send(BOARD_SERVICE, "RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = boardTID }),
            rounds: 2000, before: () => rig.Arrange(player.ContactID, call =>
            {
                call.Session.GetBoardState(boardTID)!.m_currentTurn = null;
                call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY);
            })), "ms");
    }
}
