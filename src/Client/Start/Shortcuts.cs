namespace MORV.Client;

/// <summary>What every class of the client can name without more ado: the project file brings these into scope.</summary>
internal static class Shortcuts
{
    /// <inheritdoc cref="GameManager.Session"/>
    public static GameSession Session => GameManager.Session;
}
