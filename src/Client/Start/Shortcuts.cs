namespace MORV.Client;

/// <summary>Members that every class of the client can use without naming this class, because the project file imports them.</summary>
internal static class Shortcuts
{
    /// <inheritdoc cref="GameManager.Session"/>
    public static GameSession Session => GameManager.Session;
}
