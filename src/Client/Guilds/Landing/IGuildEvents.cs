namespace MORV.Client;

/// <summary>The guild's events, as far as the landing map and the pop-ups need them.</summary>
public interface IGuildEvents : ICoreManager
{
    /// <summary>Raised when the ziggurat has started or ended, or its state has changed.</summary>
    event Action? OnZigguratActivityUpdated;

    /// <summary>Whether a run is in progress. False for one that has ended, of which only the recap is left.</summary>
    bool IsZigguratActive { get; }

    /// <summary>Whether there is a run in progress, or a recent one.</summary>
    bool HasZiggurat { get; }

    void OpenZiggurat();

    void OpenZigguratRecap();

    /// <summary>Asks an officer whether to start the ziggurat.</summary>
    void OpenZigguratUnlock(Action unlock);

    /// <param name="onStarted">Not called if the ziggurat couldn't be started. The player has then been told why.</param>
    void StartZiggurat(Action onStarted);

    void OpenGuildBoss();

    /// <summary>
    /// Returns the ids of the other members who are currently fighting this enemy of the ziggurat. The player can't be fighting while
    /// looking at it, even if a fight that was cut short still counts as started.
    /// </summary>
    IReadOnlyList<string> GetOtherAttackingPlayers(string encounterGUID);

    /// <summary>Returns the player's id; empty if nobody has beaten the enemy yet.</summary>
    string GetPlayerWhoKilledEncounter(string encounterGUID);
}
