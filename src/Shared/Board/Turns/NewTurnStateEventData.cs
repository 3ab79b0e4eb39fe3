namespace MORV.Shared;

/// <summary>Tells rules of the state into which an answer leads the turn.</summary>
public sealed class NewTurnStateEventData : EventData
{
    public TurnState? NewState { get; private set; }

    public void InitFromBoardModifications(BoardModifications? boardMods) => NewState = boardMods?.NewState;
}
