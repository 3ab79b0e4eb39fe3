namespace MORV.Shared;

/// <summary>A request about one board.</summary>
public abstract class BoardRequestMessage
{
    public int BoardTID { get; set; }
}

/// <summary>A request within a turn. The service refuses it for any turn but the one that is open.</summary>
public abstract class BoardTurnRequestMessage : BoardRequestMessage, ISelfFillingRequest
{
    public string? TurnID { get; set; }

    public bool TryFillIn(GameSession session) => (TurnID = session.GetBoardState(BoardTID)?.CurrentTurn?.ID) is not null;
}
