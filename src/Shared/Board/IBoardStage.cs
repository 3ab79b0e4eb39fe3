namespace MORV.Shared;

/// <summary>Shows a board game. The rules never wait for it: they queue what to show, and continue.</summary>
public interface IBoardStage
{
    /// <summary>Whether the token still has tiles to go.</summary>
    bool HasMovementSteps();

    /// <summary>Adds an action after all others in the queue.</summary>
    void QueueAction(BoardAction action);

    /// <summary>Cancels the rest of the move when a blockade stops the token, which then lands on its current tile.</summary>
    /// <returns>The number of steps that were cancelled.</returns>
    int DropMoves();
}
