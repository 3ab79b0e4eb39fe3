namespace MORV.Shared;

/// <summary>
/// A game mode with its own rules, such as the tower. Implementations only contain what differs from the campaign. The client's half of a
/// game mode is responsible for its screens and prompts.
/// </summary>
public interface IGameMode
{
    int TID { get; }

    /// <summary>The level and rank of the player's heroes in fights, or null to use their own.</summary>
    SerializedProgressionState? PlayerOverrideProgression => null;

    bool HealthPersistsAcrossCombats => false;

    /// <summary>The HUD of boards in this mode; 0 for the default.</summary>
    int OverrideBoardHUDUITID => tid.NULL;

    /// <summary>The question to confirm that the player wants to leave a fight; null for the default.</summary>
    LocalizationText? CombatExitPrompt(LocSettings texts) => null;

    IInitialHealthEvaluator? GetInitialHealthEvaluator(GameSession session) => null;

    /// <summary>Adds the data that determines the strength of the board's enemies.</summary>
    void PopulateBoardProgressionParticipant(EventParticipant participant, BoardGameInstance boardGame)
    {
    }

    [PublicAPI]
    bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => false;

    /// <summary>Creates the owner of fights on the mode's boards; null for the default.</summary>
    EncounterOwner? CreateEncounterOwner(GameSession session) => null;
}
