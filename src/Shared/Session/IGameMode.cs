namespace MORV.Shared;

/// <summary>A way of playing with rules of its own, such as the tower. What it shows and asks is its screen half's.</summary>
public interface IGameMode
{
    int TID { get; }

    /// <summary>Level and rank at which the player's heroes fight; null: their own.</summary>
    SerializedProgressionState? PlayerOverrideProgression { get; }

    bool HealthPersistsAcrossCombats { get; }

    /// <summary>The board's HUD in this mode; 0: the usual one.</summary>
    int OverrideBoardHUDUITID { get; }

    /// <summary>What a player who breaks off one of its fights is asked; null: the usual question.</summary>
    LocalizationText? CombatExitPrompt(LocSettings texts) => null;

    IInitialHealthEvaluator? GetInitialHealthEvaluator(GameSession session);

    /// <summary>Adds what decides how strong the board's enemies are.</summary>
    void PopulateBoardProgressionParticipant(EventParticipant participant, BoardGameInstance boardGame);

    bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board);

    EncounterOwner? CreateEncounterOwner(GameSession session);
}
