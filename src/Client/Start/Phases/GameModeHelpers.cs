namespace MORV.Client;

/// <summary>The way out of a game mode, for every button that leads somewhere else.</summary>
public static class GameModeHelpers
{
    /// <summary>The current mode may ask the player first, and calls one of the two. Outside any mode the way is free.</summary>
    public static void TryChangeGameMode(Action? switchModeCallback, Action? onCancel = null)
    {
        if (OnScreen.Of<IGameModeOnScreen>(Session.CurrentGameMode) is { } mode)
            mode.ShowExitWarning(switchModeCallback, onCancel);
        else
            switchModeCallback?.Invoke();
    }
}
