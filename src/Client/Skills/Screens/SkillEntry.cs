namespace MORV.Client;

/// <summary>One skill of a hero as a row: what it does at its level, its dice, and the way to raise it.</summary>
public sealed class SkillEntry : EntryVisual
{
    [TemplateIDField] private readonly int m_slotEntryTID;
    private readonly Image m_icon = null!;
    private readonly Label m_name = null!, m_levelText = null!, m_description = null!;
    private readonly EntryListElement m_slots = null!;
    private readonly SceneObject m_upgradeButton = null!, m_notifAnchor = null!, m_btnMaxLevel = null!;

    private CombatantSkillInstance? m_skill;

    /// <summary>The skill's level and its cooldown, in one line.</summary>
    public static void ShowLevel(Label label, SkillTemplate skill, ProgressionSaveData progress)
    {
        int rest = skill.GetCooldownTurns(progress);
        label.SetText(
            rest > 0 ? "SHEET_SKILL_RESTS" : "SHEET_SKILL_ALWAYS",
            MadlibBlock.With("LEVEL", progress.LevelDisplay).AddArg("AMT", rest));
    }

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null) =>
        throw NotFromDisplayInfo();

    /// <param name="onDieClicked">Null: the row is only to be looked at, and offers no upgrade.</param>
    public void Initialize(CombatantSkillInstance skill, Action<DieSlotEntry>? onDieClicked)
    {
        var (template, progress) = (skill.Template, skill.SaveData!.Progress);
        var (hero, session) = (skill.Combatant.SaveData!, GameManager.Session);
        (m_skill, Owner.Name) = (skill, template.name);
        m_icon.ApplySprite(template.Appearance?.SpriteTID ?? 0);
        m_name.SetText(template.Appearance?.Name);
        m_description.SetWords(() => template.Describe(session, progress));
        ShowLevel(m_levelText, template, progress);

        m_slots.ClearEntries();
        foreach (var slot in DieSlot.AllOf(skill))
            m_slots.AddEntry<DieSlotEntry>(m_slotEntryTID)?.Initialize(slot, onDieClicked);

        var levels = ProgressionHelpers.GetSkillCostTable(template.TID, session.Loader);
        bool hasNextLevel = levels?.GetCostForNextIndex(progress.m_level) is not null;
        m_upgradeButton.IsActive = hasNextLevel && hero.m_unlocked && !skill.IsLocked && onDieClicked is not null;
        m_notifAnchor.IsActive =
            ProgressionHelpers.CanPurchaseSkillLevelIncrease(hero, template.TID, 1, session) == PlayerDataResponseStatus.None;
        m_btnMaxLevel.IsActive = !hasNextLevel;
    }

    public DieSlotEntry? GetEquippedEntry(int slotIndex) => m_slots.GetEntryList<DieSlotEntry>().ElementAtOrDefault(slotIndex);

    protected override void DefaultClickAction() => OnInfoButton();

    private void OnUpgradeButton() => SkillUpgradeUI.OpenUI(m_skill!.Combatant.InventoryID!, m_skill.Template);

    private void OnInfoButton() => SkillInspectorUI.OpenUI(m_skill!.Template, m_skill.SaveData!.Progress);
}
