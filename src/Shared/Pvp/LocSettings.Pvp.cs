namespace MORV.Shared;

// Errors and warnings of leagues and tournaments.
public sealed partial class LocSettings
{
    public LocalizationText m_pvpCombatExitPrompt = new();
    public LocalizationText m_tournamentCombatExitPrompt = new();
    public LocalizationText m_restorePvPBattleConfirmationText = new();
    public LocalizationText m_restorePvPBattleSeasonUpdatedErrorText = new();
    public LocalizationText m_restoreTournamentBattleConfirmationText = new();
    public LocalizationText m_reachPlayerLevel30 = new();
    public LocalizationText m_tournamentHasClosed = new();

    [ReorderableListField] private readonly List<PvPErrorLocalizationTextEntry> m_pvpErrors = [];

    /// <summary>
    /// Returns the text of the first entry with this code. If there is none, returns the fallback text, or null if that is missing, too.
    /// </summary>
    public LocalizationText? GetPvPErrorText(PvPErrorCode errorCode) =>
        (m_pvpErrors.Find(entry => entry.ResponseMatches(errorCode)) ?? m_pvpErrors.Find(entry => entry.m_isFallback))?.m_text;

    public sealed class PvPErrorLocalizationTextEntry : ErrorLocalizationTextEntry<PvPErrorCode>
    {
        public bool m_isFallback;
    }
}
