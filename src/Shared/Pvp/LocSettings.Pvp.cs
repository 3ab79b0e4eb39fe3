namespace MORV.Shared;

// Errors and warnings of leagues and tournaments.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_pvpCombatExitPrompt = new();
    private readonly LocalizationText m_tournamentCombatExitPrompt = new();
    private readonly LocalizationText m_restorePvPBattleConfirmationText = new();
    private readonly LocalizationText m_restorePvPBattleSeasonUpdatedErrorText = new();
    private readonly LocalizationText m_restoreTournamentBattleConfirmationText = new();
    private readonly LocalizationText m_reachPlayerLevel30 = new();
    private readonly LocalizationText m_tournamentHasClosed = new();

    [ReorderableListField] private readonly List<PvPErrorLocalizationTextEntry> m_pvpErrors = [];

    public LocalizationText PvPCombatExitPrompt => m_pvpCombatExitPrompt;
    public LocalizationText TournamentCombatExitPrompt => m_tournamentCombatExitPrompt;
    public LocalizationText RestorePvPBattleConfirmationText => m_restorePvPBattleConfirmationText;
    public LocalizationText RestorePvPBattleSeasonUpdatedErrorText => m_restorePvPBattleSeasonUpdatedErrorText;
    public LocalizationText RestoreTournamentBattleConfirmationText => m_restoreTournamentBattleConfirmationText;
    public LocalizationText ReachPlayerLevel30 => m_reachPlayerLevel30;
    public LocalizationText TournamentHasClosed => m_tournamentHasClosed;

    /// <summary>Returns the text of the first entry with this code, or null if there is none.</summary>
    public LocalizationText? GetPvPErrorText(PvPErrorCode errorCode) => m_pvpErrors.Find(entry => entry.ResponseMatches(errorCode))?.Text;

    public sealed class PvPErrorLocalizationTextEntry : ErrorLocalizationTextEntry<PvPErrorCode>;
}
