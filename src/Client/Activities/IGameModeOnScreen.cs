namespace MORV.Client;

/// <summary>The screen half of a game mode: how its boards end, how they are left, and how a broken-off run goes on.</summary>
public interface IGameModeOnScreen
{
    /// <summary>Where the way home from one of its boards ends.</summary>
    HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.None;

    /// <summary>In some places nobody gets a second try.</summary>
    bool EndsWithDefeat => false;

    /// <summary>False: it doesn't know yet whether there is a run to take up, and the title waits.</summary>
    bool IsReadyToRestore => true;

    /// <summary>The story of one of its boards has ended.</summary>
    void ShowBoardComplete(BoardGameInstance game, Action complete) => complete();

    /// <summary>The player wants to leave the mode. It asks first where that has a price, and then calls one of the two.</summary>
    void ShowExitWarning(Action? switchModeCallback, Action? onCancel) => switchModeCallback?.Invoke();

    /// <returns>True: there was a run, and the mode decides what follows the title.</returns>
    bool TryRestoreSession(GameSession session);
}
