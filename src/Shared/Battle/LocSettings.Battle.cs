namespace MORV.Shared;

// Messages before and after battles, and the texts for skills and stats.
public sealed partial class LocSettings
{
    public LocalizationText m_invalidTeam = new();
    public LocalizationText m_combatExitPrompt = new();
    public LocalizationText m_combatValidationFailedText = new();

    [ReorderableListField] private readonly List<CombatTargetSelectionFlagsText> m_selectionFlagTexts = [];
    [ReorderableListField] private readonly List<ClearTypeText> m_clearTypeText = [];
    [ReorderableListField] private readonly List<ResetTypeText> m_resetTypeText = [];
    [ReorderableListField] private readonly List<StatTypeLocalizationTextEntry> m_statLocText = [];

    /// <summary>Returns the text for exactly these flags, or null. Part of an entry's flags isn't enough.</summary>
    public LocalizationText? GetSelectionFlagText(CombatTargetSelectionFlags flags) =>
        m_selectionFlagTexts.Find(entry => entry.m_selectionFlags == flags)?.m_text;

    public LocalizationText? GetClearTypeText(ClearCooldownsSkillAction.ClearType clearType) =>
        m_clearTypeText.Find(entry => entry.m_clearType == clearType)?.m_text;

    public LocalizationText? GetResetTypeText(ResetCooldownsSkillAction.ResetType resetType) =>
        m_resetTypeText.Find(entry => entry.m_resetType == resetType)?.m_text;

    public StatTypeLocalizationTextEntry? GetStatTypeText(StatTemplate.StatVariableType type) =>
        m_statLocText.Find(entry => entry.m_statType == type);

    public sealed class CombatTargetSelectionFlagsText
    {
        [EnumFlag] public CombatTargetSelectionFlags m_selectionFlags;
        public LocalizationText m_text = new();
    }

    public sealed class ClearTypeText
    {
        public ClearCooldownsSkillAction.ClearType m_clearType;
        public LocalizationText m_text = new();
    }

    public sealed class ResetTypeText
    {
        public ResetCooldownsSkillAction.ResetType m_resetType;
        public LocalizationText m_text = new();
    }

    /// <summary>The texts for a kind of stat and for an increase of it. Both contain $AMT$; percentages range from 0 to 100.</summary>
    public sealed class StatTypeLocalizationTextEntry
    {
        public StatTemplate.StatVariableType m_statType;
        public LocalizationText m_text = new();
        public LocalizationText m_upgradeText = new();
    }
}
