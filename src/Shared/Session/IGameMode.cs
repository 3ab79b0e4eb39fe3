namespace MORV.Shared;

/// <summary>
/// A way of playing with rules of its own, such as the tower. It writes down only what it does otherwise than the campaign.
/// What it shows and asks is its screen half's.
/// </summary>
public interface IGameMode
{
    int TID { get; }

    /// <summary>Level and rank at which the player's heroes fight; null: their own.</summary>
    SerializedProgressionState? PlayerOverrideProgression => null;

    bool HealthPersistsAcrossCombats => false;

    /// <summary>The board's HUD in this mode; 0: the usual one.</summary>
    int OverrideBoardHUDUITID => tid.NULL;

    /// <summary>What a player who breaks off one of its fights is asked; null: the usual question.</summary>
    LocalizationText? CombatExitPrompt(LocSettings texts) => null;

    IInitialHealthEvaluator? GetInitialHealthEvaluator(GameSession session) => null;

    /// <summary>Adds what decides how strong the board's enemies are.</summary>
    void PopulateBoardProgressionParticipant(EventParticipant participant, BoardGameInstance boardGame)
    {
    }

    bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => false;

    /// <summary>Of a fight on one of its boards; null: the board's own.</summary>
    EncounterOwner? CreateEncounterOwner(GameSession session) => null;
}
