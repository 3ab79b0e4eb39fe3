namespace MORV.Client;

/// <summary>The details of a hero's shards: who the hero is, how many shards there are, and which dice slots have been bought with them.</summary>
public sealed class ShardInspectorUI : CurrencyInspectorUI
{
    private const int RENDER_TEXTURE_WIDTH = 1920, RENDER_TEXTURE_HEIGHT = 1080;

    /// <summary>The layout for heroes that don't have their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_characterEntryTID;

    /// <summary>The shards of the hero's class.</summary>
    [FromLayout] private readonly CurrencyEntry? m_genericShardEntry;

    [FromLayout] private readonly CharacterRenderPanel? m_renderPanel;
    [FromLayout] private readonly DescriptorVisual? m_elementDescriptor, m_classDescriptor, m_factionDescriptor;
    [FromLayout] private readonly CombatantPowerRatingEntry? m_powerEntry;

    /// <summary>One for each skill, in order.</summary>
    [FromLayout] private readonly List<ShardInspectorSkillVisual> m_skillVisuals = [];

    [FromLayout] private readonly TalentEntry? m_passiveTalentEntry;

    /// <summary>The player's record of the hero, who may still be locked. Null if there is none.</summary>
    private CombatantSaveData? m_saveData;

    private CombatantTemplate? m_combatantTemplate;
    private CurrencyTemplate? m_genericCurrencyTemplate;

    public override void Initialize(CurrencyTemplate template)
    {
        m_combatantTemplate = Session.Loader.LoadAsset<CombatantTemplate>(template.AssociatedCombatant);
        m_saveData = Session.Combatants.FirstOrDefault(hero => !hero.IsMercenary && hero.CombatantTID == template.AssociatedCombatant);
        m_renderPanel?.Initialize(
            m_combatantTemplate, CharacterRenderPanel.CameraPosition.Default, RENDER_TEXTURE_WIDTH, RENDER_TEXTURE_HEIGHT);
        m_renderPanel?.PlayRankUpAnimation();
        m_genericCurrencyTemplate = Session.GetCurrencyTemplate(m_combatantTemplate?.GetGenericCurrencyID(Session));
        base.Initialize(template);
    }

    public override void Refresh()
    {
        base.Refresh();
        RefreshGenericShardVisual();
        RefreshHero();
        RefreshSkillVisuals();
    }

    public static void DoNothing(CharacterEntry entry)
    {
    }

    public static bool GetIsSkillMaxLevel(ProgressionSaveData? progress, int mappingTID) =>
        progress is not null && SkillRankProgressionVisual.IsSkillMaxLevel(progress, mappingTID);

    public void RefreshGenericShardVisual()
    {
        if (m_genericCurrencyTemplate is { } shards)
            m_genericShardEntry?.Initialize(shards, CurrencyHelpers.GetCurrencyBalance(shards), BalanceDisplayType.On, showAmtOnly: true);
    }

    public void RefreshSkillVisuals()
    {
        if (m_combatantTemplate is not { m_baseSkills: { } skills } hero)
            return;

        // Skills are also shown for a hero without a record, in their initial state.
        var shown = new CombatantSaveData(hero.TID, InventoryHelpers.BAD_INVENTORY_GUID_STR, m_saveData?.Progress);
        foreach (var (index, visual) in m_skillVisuals.Index())
        {
            var slot = skills.GetActiveSlotInfo(index);
            var skill = Session.Loader.LoadAsset<SkillTemplate>(slot?.SkillTID ?? tid.NULL);
            visual.Owner.IsActive = skill is not null;
            if (skill is null)
                continue;

            var progress = m_saveData?.GetSkillSaveData(skill.TID)?.Progress ?? new();
            shown.m_skills.Add(new SkillSaveData(skill.TID, progress));
            visual.Initialize(shown, skill, slot!.SlotInfos, index, GetIsSkillMaxLevel(progress, skill.ProgressionMappingTID));
        }
        RefreshPassiveTalent(skills);
    }

    public static TalentInstance? CreateTalentInstance(CombatantInstance? hero, TalentReqInfo slot) =>
        hero is null ? null : Session.Loader.LoadAsset<TalentTemplate>(slot.m_talentTID)?.CreateInstance(hero);

    [FromLayout]
    public void OnCombatantShardButtonClicked() => OpenUI(Template, MORVUISettings.Instance.CurrencyInspectorUITID);

    /// <summary>Shows the hero's card.</summary>
    protected override void CreateEntry()
    {
        var own = m_combatantTemplate?.Appearance?.ScaledEntryVisualTID ?? tid.NULL;
        if (m_saveData is null || LayEntry<CharacterEntry>(own != tid.NULL ? own : m_characterEntryTID) is not { } entry)
            return;
        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(
            hideLevel: true, hideShards: true, hideAlerts: true, hideHealth: true, hideElement: false);
        entry.Initialize(new(m_saveData, hideFlags: hidden, inventory: Session.ItemSaveDatas), DoNothing);
    }

    private void RefreshHero()
    {
        var settings = Session.GameSettings;
        var descriptors = m_combatantTemplate?.DescriptorTIDs ?? [];
        m_elementDescriptor?.Initialize(settings.GetElementDescriptor(descriptors));
        m_classDescriptor?.Initialize(settings.GetCombatClassDescriptor(descriptors));
        m_factionDescriptor?.Initialize(settings.GetFactionDescriptor(descriptors));
        m_powerEntry?.Initialize(m_saveData, Session.ItemSaveDatas, StatsComponent.EvaluatorType.Player);
    }

    private void RefreshPassiveTalent(SkillsComponent skills)
    {
        var hero = m_saveData is null ? null : CombatantInstance.CreateUICombatant(Session, m_saveData);
        var slot = skills.PassiveTalents.FirstOrDefault(slot => slot.m_showInUI && CreateTalentInstance(hero, slot) is not null);
        m_passiveTalentEntry?.Owner.IsActive = slot is not null;
        if (slot is not null)
            m_passiveTalentEntry?.Initialize(new(hero, slot, CreateTalentInstance(hero, slot), onClicked: null), unlockInProgress: false);
    }
}

/// <summary>One of the hero's skills, with its rank and its dice slots. A click opens its details.</summary>
public sealed class ShardInspectorSkillVisual : Component
{
    [FromLayout] private readonly CoreImage? m_icon;
    [FromLayout] private readonly Label? m_nameText, m_description;
    [FromLayout] private readonly SkillRankProgressionVisual? m_rankVisual;
    [FromLayout] private readonly List<DiceEntry> m_dieSlotVisuals = [];

    private CombatantSaveData? m_combatantSaveData;
    private SkillTemplate? m_skillTemplate;
    private IReadOnlyList<DiceSlotInfo> m_slotInfos = [];
    private int m_skillIndex;

    public void Initialize(
        CombatantSaveData saveData, SkillTemplate skill, IReadOnlyList<DiceSlotInfo> slotInfos, int skillIndex, bool isSkillMaxLevel)
    {
        m_combatantSaveData = saveData;
        m_skillTemplate = skill;
        m_slotInfos = slotInfos;
        m_skillIndex = skillIndex;
        Owner.Name = skill.name;
        m_icon?.ApplySprite(skill.Appearance?.SpriteTID ?? tid.NULL);
        m_nameText?.SetText(skill.Appearance?.Name);
        m_description.SetWords(() => skill.Describe(Session, saveData.GetSkillSaveData(skill.TID)?.Progress ?? new()));
        m_rankVisual?.Initialize(saveData.Progress.NumSlotsUnlocked(skillIndex), isSkillMaxLevel);
        Refresh();
    }

    public void Refresh() => RefreshDieSlotVisuals();

    public void RefreshDieSlotVisuals()
    {
        foreach (var (index, visual) in m_dieSlotVisuals.Index())
        {
            var slot = m_slotInfos.ElementAtOrDefault(index);
            var canEquip = slot?.IsSkillLocked(m_combatantSaveData, m_skillIndex, index) == false;
            visual.Initialize(
                new InventoryItemEntry.EntryInitData(
                    m_skillTemplate!.TID, m_skillIndex, index, m_combatantSaveData, canEquip, saveData: null, slot, hideLevel: true,
                    onClicked: null)
                { GrayedOut = !canEquip },
                uiMarker: null);
        }
    }

    [FromLayout]
    public void OnClick()
    {
        if (m_combatantSaveData?.GetSkillSaveData(m_skillTemplate?.TID ?? tid.NULL) is { } skill)
            SkillInspectorUI.OpenUI(new SkillEntry.EntryInitData(combatant: null, skillInfo: null, skill: null, skill, onClicked: null));
    }
}
