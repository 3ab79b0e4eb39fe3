namespace MORV.Shared;

/// <summary>The turn's new state after an answer, as data for rules. Nothing creates it.</summary>
public sealed class NewTurnStateEventData : EventData
{
    public TurnState? NewState { get; private set; }

    [PublicAPI]
    public void InitFromBoardModifications(BoardModifications? boardMods) => NewState = boardMods?.NewState;
}
