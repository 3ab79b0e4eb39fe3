namespace MORV.Shared;

// What leagues and tournaments say when they can't go on.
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

    /// <summary>That of the first entry with this code, else the fallback's; null without either.</summary>
    public LocalizationText? GetPvPErrorText(PvPErrorCode errorCode) =>
        (m_pvpErrors.Find(entry => entry.ResponseMatches(errorCode)) ?? m_pvpErrors.Find(entry => entry.m_isFallback))?.m_text;

    public sealed class PvPErrorLocalizationTextEntry : ErrorLocalizationTextEntry<PvPErrorCode>
    {
        public bool m_isFallback;
    }
}
