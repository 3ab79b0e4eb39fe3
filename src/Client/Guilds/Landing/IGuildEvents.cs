namespace MORV.Client;

/// <summary>The guild's events, as far as its grounds and pop-ups need them.</summary>
public interface IGuildEvents : ICoreManager
{
    /// <summary>The ziggurat has begun or ended.</summary>
    event Action? OnZigguratActivityUpdated;

    /// <summary>False also for one that is over, of which only the recap is left.</summary>
    bool IsZigguratActive { get; }

    /// <summary>The guild has one, or had one lately.</summary>
    bool HasZiggurat { get; }

    void OpenZiggurat();

    void OpenZigguratRecap();

    /// <summary>Asks an officer whether the ziggurat is to begin.</summary>
    void OpenZigguratUnlock(Action unlock);

    /// <param name="onStarted">Isn't called if it couldn't begin: the player has been told why.</param>
    void StartZiggurat(Action onStarted);

    void OpenGuildBoss();

    /// <summary>The ids of the members who are fighting this enemy of the ziggurat now.</summary>
    IReadOnlyList<string> GetAllAttackingPlayers(string encounterGUID);

    /// <summary>Empty: nobody yet.</summary>
    string GetPlayerWhoKilledEncounter(string encounterGUID);
}
