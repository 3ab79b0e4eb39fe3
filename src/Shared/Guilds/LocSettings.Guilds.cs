namespace MORV.Shared;

// The warnings of guild screens.
public sealed partial class LocSettings
{
    public LocalizationText m_guildBossAutoWinLocked = new();
    public LocalizationText m_guildBossCombatExitPrompt = new();
    public LocalizationText m_guildBossPracticeExitPrompt = new();
    public LocalizationText m_zigguratCombatExitPrompt = new();
    public LocalizationText m_toPrivateGuildWarningText = new();
    public LocalizationText m_toPublicGuildWarningText = new();
}
