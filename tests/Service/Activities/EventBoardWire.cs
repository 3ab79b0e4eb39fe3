namespace MORV.Tests;

/// <summary>The base class of service tests for an event with boards of its own.</summary>
public abstract class EventBoardWire(ServiceRig rig) : Wire(rig)
{
    protected abstract IGameMode Event { get; }
    protected abstract int BoardTID { get; }

    protected ActivitySaveDataContainer Data => Session.ActivitySaveData;

    protected GameBoardStateSaveData Board => Session.GetBoardState(BoardTID)!;

    /// <summary>Resets the board that unlocks the event, as if the player had never played it. The event continues.</summary>
    protected void Forget(string board) =>
        Rig.Arrange(Player, call => call.Session.GetBoardState(TestContent.Id($"boards/{board}"))!.m_storyStepIndex = 0);

    protected void Throw(PlayerDataResponseStatus expected = PlayerDataResponseStatus.None) =>
        Ask(new RollMovementDiceRequestMessage { BoardTID = BoardTID, ForcedDieRoll = "one" }, expected);

    /// <summary>Fills the stash, which then opens at the end of the current turn.</summary>
    protected void FillStash() => Rig.Arrange(Player, call =>
        call.Session.GetBoardState(BoardTID)!.CurrentTurn!.SetStashRewards([.. Enumerable.Repeat(new SKUAmount(Roster.GOLD, 5), 6)]));

    /// <param name="check">Called while the token is on its way.</param>
    protected void Land(int tile, Action? check = null)
    {
        Rig.Arrange(Player, call =>
        {
            var board = call.Session.GetBoardState(BoardTID)!;
            board.m_playerTileIndex = tile - 1;
            board.m_currentTurn = null;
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
            new FinalizePlayerMovementRequestMessage { BoardTID = BoardTID, TurnID = Board.CurrentTurn!.ID, MoveInfo = move });
    }

    /// <returns>The honest report of a simulated fight.</returns>
    protected ProcessEncounterResultsRequestMessage Fight(int tile, int encounterTID, bool quits)
    {
        Land(tile);
        Ask(new ResolveEncounterCardRequestMessage
        {
            BoardTID = BoardTID, TurnID = Board.CurrentTurn!.ID, GameModeTID = Event.TID, Team = [.. Session.GetTeamByType(Event.TID)!],
        });
        Session.SetCurrentGameMode(Event);
        return CardFight.Play(Session, Board, Session.Loader.Require<EncounterCardTemplate>(encounterTID), quits);
    }

    protected void Settle(ProcessEncounterResultsRequestMessage report) => SendOnBoard(PLAYER_DATA_SERVICE, "ProcessEncounterResults", report);

    /// <summary>Sends a call, and then loads the player's data again, because there is no board here that could follow the response.</summary>
    protected void SendOnBoard(string api, string call, object asked)
    {
        Assert.Equal(PlayerDataResponseStatus.None, Player.Ask<PlayerDataResponseMessage>(api, call, asked).Status);
        Player.Load();
    }
}
