namespace MORV.Shared;

/// <summary>What a turn is busy with.</summary>
[Tagged]
public abstract class TurnState
{
    /// <summary>True: it shows something, and the turn moves on by itself. False: it waits for an answer of the service.</summary>
    public abstract bool IsDisplayOnly { get; }

    protected virtual string DebugData => "";

    /// <summary>Once, when the state arrives with the end of a move; not when a saved turn goes on.</summary>
    public virtual void OnFinalizeMovement(BoardGameInstance game, FinalizePlayerMovementResponseMessage response)
    {
    }

    /// <summary>Queues what the player is to see, also when a saved turn goes on.</summary>
    public virtual void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
    }

    public sealed override string ToString() => $"Type={GetType().Name} IsDisplayOnly={IsDisplayOnly} Data=[{DebugData}]";
}

/// <summary>A state in which a fight may be on offer.</summary>
public interface IEncounterCardState
{
    int EncounterCardTID { get; }
}
