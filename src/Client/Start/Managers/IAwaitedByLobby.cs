namespace MORV.Client;

/// <summary>A manager that starts with the game, and must be ready before the game can leave the lobby.</summary>
public interface IAwaitedByLobby
{
    bool IsReady { get; }
}
