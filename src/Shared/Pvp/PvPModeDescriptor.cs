namespace MORV.Shared;

/// <summary>The league as a game mode: it has no boards, and takes up a fight that was broken off.</summary>
public sealed class PvPModeDescriptor : DescriptorTemplate, IGameMode
{
    public SerializedProgressionState? PlayerOverrideProgression => null;
    public bool HealthPersistsAcrossCombats => false;
    public int OverrideBoardHUDUITID => tid.NULL;
    public LocalizationText? CombatExitPrompt => null;

    public IInitialHealthEvaluator? GetInitialHealthEvaluator(GameSession session) => null;

    public void PopulateBoardProgressionParticipant(EventParticipant participant, BoardGameInstance boardGame)
    {
    }

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => false;

    /// <summary>A fight brings its own owner.</summary>
    public EncounterOwner? CreateEncounterOwner(GameSession session) => null;
}
