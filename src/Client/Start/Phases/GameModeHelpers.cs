namespace MORV.Client;

/// <summary>Leaves the current game mode before the player goes somewhere else.</summary>
public static class GameModeHelpers
{
    /// <summary>
    /// The current mode may ask the player first, and then calls one of the two callbacks. Outside any mode, the switch happens at once.
    /// </summary>
    public static void TryChangeGameMode(Action? switchModeCallback, Action? onCancel = null)
    {
        if (OnScreen.Of<IGameModeOnScreen>(Session.CurrentGameMode) is { } mode)
            mode.ShowExitWarning(switchModeCallback, onCancel);
        else
            switchModeCallback?.Invoke();
    }
}
