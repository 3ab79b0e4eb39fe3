namespace MORV.Shared;

// The warnings of guild screens.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_guildBossAutoWinLocked = new();
    private readonly LocalizationText m_guildBossCombatExitPrompt = new();
    private readonly LocalizationText m_guildBossPracticeExitPrompt = new();
    private readonly LocalizationText m_zigguratCombatExitPrompt = new();
    private readonly LocalizationText m_toPrivateGuildWarningText = new();
    private readonly LocalizationText m_toPublicGuildWarningText = new();

    public LocalizationText GuildBossAutoWinLocked => m_guildBossAutoWinLocked;
    public LocalizationText GuildBossCombatExitPrompt => m_guildBossCombatExitPrompt;
    public LocalizationText GuildBossPracticeExitPrompt => m_guildBossPracticeExitPrompt;
    public LocalizationText ZigguratCombatExitPrompt => m_zigguratCombatExitPrompt;
    public LocalizationText ToPrivateGuildWarningText => m_toPrivateGuildWarningText;
    public LocalizationText ToPublicGuildWarningText => m_toPublicGuildWarningText;
}
