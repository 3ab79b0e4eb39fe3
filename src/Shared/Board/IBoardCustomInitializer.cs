namespace MORV.Shared;

/// <summary>Implemented by game modes that extend their boards, for example with something that happens after each turn.</summary>
public interface IBoardCustomInitializer
{
    /// <summary>Called once, when the board's game has been built and before its first step is played.</summary>
    void PerformCustomInitialization(BoardGameInstance game);
}
