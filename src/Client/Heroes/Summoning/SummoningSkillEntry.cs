namespace MORV.Client;

/// <summary>Shows a skill of a newly summoned hero with the dice it starts with, or the hero's passive.</summary>
public sealed class SummoningSkillEntry : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_skillLabel = null!, m_description = null!, m_mark = null!;
    private readonly SceneObject m_markAnchor = null!;
    private readonly SkillRankProgressionVisual? m_rankVisual;
    private readonly List<Image> m_dice = [];
    private readonly TooltipArea m_tooltip = null!;

    private CombatantTemplate? m_combatantTemplate;
    private SkillTemplate? m_skillTemplate;
    private int m_numSlotsUnlocked;

    public Box? ObjectTransform => Owner.Box;

    public void Initialize(CombatantTemplate combatant, SkillTemplate skill, int numSlotsUnlocked)
    {
        m_combatantTemplate = combatant;
        m_skillTemplate = skill;
        m_numSlotsUnlocked = numSlotsUnlocked;
        var progress = ProgressionMappingTemplate.CreateStartingProgress(skill.ProgressionMappingTID, Session.Loader);
        var slots = combatant.m_baseSkills.ActivatableSkills.FirstOrDefault(one => one.SkillTID == skill.TID)?.SlotInfos ?? [];
        Show(skill.Appearance, () => skill.Describe(Session, progress), [.. slots.Take(numSlotsUnlocked)], "SUMMON_LATER");
        m_tooltip.Text = null;
    }

    public void Initialize(TalentTemplate passive)
    {
        m_combatantTemplate = null;
        m_skillTemplate = null;
        m_numSlotsUnlocked = 0;
        Show(passive.Appearance, () => passive.Appearance?.Desc.Text, [], "SUMMON_PASSIVE");
        m_tooltip.Describe(passive.Appearance?.Name, passive.Appearance?.Desc);
    }

    /// <param name="mark">Shown instead of the dice if the skill has none.</param>
    private void Show(AppearanceComponent? appearance, Func<string?> description, List<DiceSlotInfo> slots, LocalizationText mark)
    {
        m_icon.ApplySprite(appearance?.SpriteTID ?? 0);
        m_skillLabel.SetText(appearance?.Name);
        m_description.SetWords(description);
        m_mark.SetText(mark);
        m_markAnchor.IsActive = slots.Count == 0;
        m_rankVisual?.Initialize(m_numSlotsUnlocked, isMax: false);
        foreach (var (index, die) in m_dice.Index())
        {
            var template = Session.Loader.LoadAsset<InventoryItemTemplate>(slots.ElementAtOrDefault(index)?.m_equipOnUnlockItemTID ?? 0);
            die.ApplySprite(template?.m_appearance?.SpriteTID ?? 0);
            die.Owner.IsActive = template is not null;
        }
    }

    private void OnClick()
    {
        if (m_skillTemplate is null)
            m_tooltip.ShowTooltip();
        else
            m_skillTemplate.ShowGenericInspector(m_combatantTemplate, m_numSlotsUnlocked);
    }
}
