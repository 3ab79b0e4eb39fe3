namespace MORV.Client;

/// <summary>A skill of a newly summoned hero, with the dice that it starts with.</summary>
public sealed class SummoningSkillEntry : Component
{
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label m_skillLabel = null!, m_description = null!;

    /// <summary>Shown instead of the dice if the skill has none yet.</summary>
    [FromLayout] private readonly SceneObject m_lockedMark = null!;

    [FromLayout] private readonly SkillRankProgressionVisual? m_rankVisual;
    [FromLayout] private readonly List<Image> m_dice = [];

    private CombatantTemplate? m_combatantTemplate;
    private SkillTemplate? m_skillTemplate;
    private int m_numSlotsUnlocked;

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    public void Initialize(CombatantTemplate combatant, SkillTemplate skill, int numSlotsUnlocked)
    {
        m_combatantTemplate = combatant;
        m_skillTemplate = skill;
        m_numSlotsUnlocked = numSlotsUnlocked;
        var progress = ProgressionMappingTemplate.CreateStartingProgress(skill.ProgressionMappingTID, Session.Loader);
        var slots = combatant.m_baseSkills.ActivatableSkills.FirstOrDefault(one => one.SkillTID == skill.TID)?.SlotInfos ?? [];
        m_icon.ApplySprite(skill.Appearance?.SpriteTID ?? 0);
        m_skillLabel.SetText(skill.Appearance?.Name);
        m_description.SetWords(() => skill.Describe(Session, progress));
        m_lockedMark.IsActive = numSlotsUnlocked == 0;
        m_rankVisual?.Initialize(numSlotsUnlocked, isMax: false);
        foreach (var (index, die) in m_dice.Index())
        {
            var slot = index < numSlotsUnlocked ? slots.ElementAtOrDefault(index) : null;
            var template = Session.Loader.LoadAsset<InventoryItemTemplate>(slot?.m_equipOnUnlockItemTID ?? 0);
            die.ApplySprite(template?.Appearance?.SpriteTID ?? 0);
            die.Owner.IsActive = template is not null;
        }
    }

    [FromLayout]
    public void OnClick() => m_skillTemplate?.ShowGenericInspector(m_combatantTemplate, m_numSlotsUnlocked);
}
