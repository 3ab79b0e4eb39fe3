namespace MORV.Tests;

/// <summary>Wire tests of an event that is played on boards of its own.</summary>
public abstract class EventBoardWire(ServiceRig rig) : Wire(rig)
{
    protected abstract IGameMode Event { get; }
    protected abstract int BoardTID { get; }

    protected ActivitySaveDataContainer Data => Session.ActivitySaveData;

    protected GameBoardStateSaveData Board => Session.GetBoardState(BoardTID)!;

    /// <summary>As if the player had never played the board that opens the event, which runs on.</summary>
    protected void Forget(string board) =>
        Rig.Arrange(Player, call => call.Session.GetBoardState(TestContent.Id($"boards/{board}"))!.m_storyStepIndex = 0);

    protected void Throw(PlayerDataResponseStatus expected = PlayerDataResponseStatus.None) =>
        Ask(new RollMovementDiceRequestMessage { BoardTID = BoardTID, ForcedDieRoll = "one" }, expected);

    /// <summary>It opens at the end of the turn that is under way.</summary>
    protected void FillDrawer() => Rig.Arrange(Player, call =>
        call.Session.GetBoardState(BoardTID)!.m_currentTurn!.SetStashRewards([.. Enumerable.Repeat(new SKUAmount(Roster.GOLD, 5), 6)]));

    /// <param name="check">What holds while the token is on its way.</param>
    protected void Land(int tile, Action? check = null)
    {
        Rig.Arrange(Player, call =>
        {
            var board = call.Session.GetBoardState(BoardTID)!;
            (board.m_playerTileIndex, board.m_currentTurn) = (tile - 1, null);
            call.Session.BoardSaveData.SetStashXP(0);
            call.Session.ForcedDieRollSaveData.SetForcedRoll("one", [new() { m_faceIndex = 0 }]);
        });
        Player.Load();
        Session.ForcedDieRollSaveData.TakeForcedRoll("one");
        Throw();
        check?.Invoke();
        var move = new MoveInfo { LandedOnTiles = [tile] };
        move.PassTile(tile, TileLocalDirection.NextTile);
        SendOnBoard(BOARD_SERVICE, "FinalizePlayerMovement",
            new FinalizePlayerMovementRequestMessage { BoardTID = BoardTID, TurnID = Board.m_currentTurn!.ID, MoveInfo = move });
    }

    /// <returns>The true report of a fight that the game has played by itself.</returns>
    protected ProcessEncounterResultsRequestMessage Fight(int tile, int encounterTID, bool quits)
    {
        Land(tile);
        Ask(new ResolveEncounterCardRequestMessage
        {
            BoardTID = BoardTID, TurnID = Board.m_currentTurn!.ID, GameModeTID = Event.TID, Team = [.. Session.GetTeamByType(Event.TID)!],
        });
        Session.SetCurrentGameMode(Event);
        return CardFight.Play(Session, Board, Session.Loader.Require<EncounterCardTemplate>(encounterTID), quits);
    }

    protected void Settle(ProcessEncounterResultsRequestMessage report) => SendOnBoard(PLAYER_DATA_SERVICE, "ProcessEncounterResults", report);

    /// <summary>No board lies here on which the game could follow: it asks where everything stands.</summary>
    protected void SendOnBoard(string api, string call, object asked)
    {
        Assert.Equal(PlayerDataResponseStatus.None, Player.Ask<PlayerDataResponseMessage>(api, call, asked).Status);
        Player.Load();
    }
}
