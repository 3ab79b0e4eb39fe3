namespace MORV.Shared;

/// <summary>Whoever shows a board game. The rules never wait for it: they queue what is to be seen, and go on.</summary>
public interface IBoardStage
{
    /// <summary>The token still has steps to go.</summary>
    bool HasMoves { get; }

    /// <summary>Played after all that is queued.</summary>
    void Queue(BoardAction action);

    /// <summary>A blockade stops the token: the rest of the walk falls away, and the token lands where it is.</summary>
    /// <returns>The number of steps that fell away.</returns>
    int DropMoves();
}
