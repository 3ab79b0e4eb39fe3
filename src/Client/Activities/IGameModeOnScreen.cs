namespace MORV.Client;

/// <summary>The screen half of a game mode: how its boards end, how the player leaves it, and how an interrupted run is continued.</summary>
public interface IGameModeOnScreen
{
    /// <summary>Where the player arrives in the hub after leaving one of the mode's boards.</summary>
    HomePhase.Destination HomeDestinationFromBoard => HomePhase.Destination.None;

    /// <summary>Whether a defeat ends the run, without a second attempt.</summary>
    bool EndsWithDefeat => false;

    /// <summary>Whether the mode knows if there is a run to continue. The title screen waits until it does.</summary>
    bool IsReadyToRestore => true;

    /// <summary>Called when the story of one of the mode's boards has ended.</summary>
    void ShowBoardComplete(BoardGameInstance game, Action complete) => complete();

    /// <summary>Called when the player wants to leave the mode. If that costs something, asks first. Then calls one of the callbacks.</summary>
    void ShowExitWarning(Action? switchModeCallback, Action? onCancel) => switchModeCallback?.Invoke();

    /// <summary>Called at the start of the game. If a run was interrupted, usually asks the player whether to continue it.</summary>
    /// <returns>True if the mode decides what comes after the title screen; false to go to the hub.</returns>
    bool TryRestoreSession(GameSession session);
}
