namespace MORV.Shared;

/// <summary>The current state of a turn.</summary>
[Tagged]
public abstract class TurnState
{
    /// <summary>If true, the state only shows something and the turn continues by itself. Otherwise it waits for the service's answer.</summary>
    public abstract bool IsDisplayOnly { get; }

    protected virtual string DebugData => "";

    /// <summary>Called once, when the state begins at the end of a move. Not called when a saved turn is continued.</summary>
    public virtual void OnFinalizeMovement(BoardGameInstance game, FinalizePlayerMovementResponseMessage response)
    {
    }

    /// <summary>Queues what to show. Also called when a saved turn is continued.</summary>
    public virtual void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
    }

    public sealed override string ToString() => $"Type={GetType().Name} IsDisplayOnly={IsDisplayOnly} Data=[{DebugData}]";
}

/// <summary>A state that may offer a battle.</summary>
public interface IEncounterCardState
{
    int EncounterCardTID { get; }
}
