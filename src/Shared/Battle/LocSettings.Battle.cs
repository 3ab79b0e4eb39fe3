namespace MORV.Shared;

// Messages before and after battles, and the texts for skills and stats.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_invalidTeam = new();
    private readonly LocalizationText m_combatExitPrompt = new();
    private readonly LocalizationText m_combatValidationFailedText = new();

    [ReorderableListField] private readonly List<CombatTargetSelectionFlagsText> m_selectionFlagTexts = [];
    [ReorderableListField] private readonly List<ClearTypeText> m_clearTypeText = [];
    [ReorderableListField] private readonly List<ResetTypeText> m_resetTypeText = [];
    [ReorderableListField] private readonly List<StatTypeLocalizationTextEntry> m_statLocText = [];

    public LocalizationText InvalidTeam => m_invalidTeam;
    public LocalizationText CombatExitPrompt => m_combatExitPrompt;
    public LocalizationText CombatValidationFailedText => m_combatValidationFailedText;

    /// <summary>Returns the text for exactly these flags, or null. Part of an entry's flags isn't enough.</summary>
    public LocalizationText? GetSelectionFlagText(CombatTargetSelectionFlags flags) =>
        m_selectionFlagTexts.Find(entry => entry.SelectionFlags == flags)?.Text;

    public LocalizationText? GetClearTypeText(ClearCooldownsSkillAction.ClearType clearType) =>
        m_clearTypeText.Find(entry => entry.ClearType == clearType)?.Text;

    public LocalizationText? GetResetTypeText(ResetCooldownsSkillAction.ResetType resetType) =>
        m_resetTypeText.Find(entry => entry.ResetType == resetType)?.Text;

    public StatTypeLocalizationTextEntry? GetStatTypeText(StatTemplate.StatVariableType type) =>
        m_statLocText.Find(entry => entry.StatType == type);

    public sealed class CombatTargetSelectionFlagsText : AutoPropertyBase
    {
        [EnumFlag] private readonly CombatTargetSelectionFlags m_selectionFlags;
        private readonly LocalizationText m_text = new();

        public CombatTargetSelectionFlags SelectionFlags => m_selectionFlags;
        public LocalizationText Text => m_text;
    }

    public sealed class ClearTypeText : AutoPropertyBase
    {
        private readonly ClearCooldownsSkillAction.ClearType m_clearType;
        private readonly LocalizationText m_text = new();

        public ClearCooldownsSkillAction.ClearType ClearType => m_clearType;
        public LocalizationText Text => m_text;
    }

    public sealed class ResetTypeText : AutoPropertyBase
    {
        private readonly ResetCooldownsSkillAction.ResetType m_resetType;
        private readonly LocalizationText m_text = new();

        public ResetCooldownsSkillAction.ResetType ResetType => m_resetType;
        public LocalizationText Text => m_text;
    }

    /// <summary>The texts for a kind of stat and for an increase of it. Both contain $AMT$; percentages range from 0 to 100.</summary>
    public sealed class StatTypeLocalizationTextEntry : AutoPropertyBase
    {
        private readonly StatTemplate.StatVariableType m_statType;
        private readonly LocalizationText m_text = new();
        private readonly LocalizationText m_upgradeText = new();

        public StatTemplate.StatVariableType StatType => m_statType;
        public LocalizationText Text => m_text;
        public LocalizationText UpgradeText => m_upgradeText;
    }
}
