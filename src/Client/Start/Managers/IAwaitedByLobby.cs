namespace MORV.Client;

/// <summary>A manager that starts with the game, and without which nobody may leave the title.</summary>
public interface IAwaitedByLobby
{
    bool IsReady { get; }
}
