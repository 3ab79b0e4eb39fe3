namespace MORV.Shared;

/// <summary>A game mode that adds something of its own to each of its boards, such as what follows a turn.</summary>
public interface IBoardCustomInitializer
{
    /// <summary>Called once, when the board's game has been built and before its first step is played.</summary>
    void PerformCustomInitialization(BoardGameInstance game);
}
