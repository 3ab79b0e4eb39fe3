namespace MORV.Tests;

/// <summary>
/// A throw on the biggest board, over the wire: the board is laid out, the throw is paid, and all is written to the disk.
/// </summary>
public sealed class BoardCallBenchmark : IBenchmark
{
    private const int THROWS = 300;

    public void Run()
    {
        using var rig = new ServiceRig();
        var player = rig.NewPlayer();
        int boardTID = player.Session.BoardSettings.m_campaignBoardTIDs[^1];
        rig.Arrange(player, call =>
        {
            call.Session.BoardSaveData.m_currentBoard = boardTID;
            call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, THROWS);
        });
        player.Send("BoardService", "LoadNewBoard", new LoadNewBoardRequestMessage { BoardTID = boardTID });

        var times = Enumerable.Range(0, THROWS).Select(_ =>
        {
            rig.Arrange(player.ContactID, call => call.Session.GetBoardState(boardTID)!.m_currentTurn = null);
            long start = TimeProvider.System.GetTimestamp();
            player.Send("BoardService", "RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = boardTID });
            return TimeProvider.System.GetElapsedTime(start).TotalMilliseconds;
        });
        Figures.Print("service-call-throw", times.Order().ElementAt(THROWS / 2), "ms");
    }
}
