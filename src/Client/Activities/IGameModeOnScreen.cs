namespace MORV.Client;

/// <summary>The screen half of a game mode: how its boards end, how they are left, and how a broken-off run goes on.</summary>
public interface IGameModeOnScreen
{
    /// <summary>The story of one of its boards has ended.</summary>
    void ShowBoardComplete(BoardGameInstance game, Action complete);

    /// <summary>The player wants to go home from one of its boards. It asks first where that has a price.</summary>
    void LeaveBoard();

    /// <returns>True: there was a run, and the mode decides what follows the title.</returns>
    bool TryRestoreSession(GameSession session);
}
