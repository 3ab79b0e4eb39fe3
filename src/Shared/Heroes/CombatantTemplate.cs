namespace MORV.Shared;

/// <summary>Something that can be used as the player's avatar.</summary>
public interface IHasAvatarIcon
{
    string GetAvatarKey();
    int GetAvatarSpriteTID();
    LocalizationText? GetAvatarDisplayName();
}

/// <summary>A hero or an enemy, as defined in <c>content/heroes</c> and <c>content/enemies</c>.</summary>
[CreateETLObjectType("combatant")]
public sealed class CombatantTemplate : TemplateObject, IHasAvatarIcon, IHasDescriptors, IHasAppearance, ICreatesDisplayInfo
{
    /// <summary>Faction, class, element, rarity and any other tags.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    public AppearanceComponent? m_appearance;
    public StatsComponent? m_stats;
    public SkillsComponent m_baseSkills = new();

    /// <summary>Sets of skills that replace the base skills while their requirements are met.</summary>
    public SkillsList m_skillsList = [];

    /// <summary>Talents that the fighter only has as an enemy.</summary>
    [TemplateIDField(typeof(TalentTemplate))] public List<int> m_enemyPassiveTalentTIDs = [];

    [TemplateIDField(typeof(ProgressionMappingTemplate))] public int m_progressionMappingTID;

    /// <summary>The SKU of the hero's own shards.</summary>
    public string m_associatedCurrency = "";

    /// <summary>Three amounts, in the order in which screens show them: shards, another currency, and gold.</summary>
    public BasicProgressionCost? m_passiveUnlockCost;

    /// <summary>Higher values come first in lists.</summary>
    public int m_sortPriority;

    [ReorderableListField] public List<ConditionalAnimationTrigger> m_replacementAnimationTriggers = [];

    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;
    public AppearanceComponent? Appearance => m_appearance;

    public string GetAvatarKey() => tid.ToImageKey(TID);

    public int GetAvatarSpriteTID() => m_appearance?.SpriteTID ?? 0;

    public LocalizationText? GetAvatarDisplayName() => m_appearance?.Name;

    public MORVDisplayInfo CreateDisplayInfo(int amount, BalanceDisplayType balanceDisplay) =>
        CreateDisplayInfo(amount, amount, balanceDisplay);

    public MORVDisplayInfo CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay) =>
        new AppearanceDisplayInfo(this, m_appearance).Showing(minAmount, maxAmount, balanceDisplay);

    public bool PresentsAsBoss() => m_appearance is CombatantAppearance { m_useBossHealthBar: true };

    public CombatClassDescriptor? GetCombatClass(GameSession session) =>
        session.Loader.LoadAsset<CombatClassDescriptor>(session.GameSettings.GetCombatClassDescriptor(m_descriptorTIDs));

    /// <summary>The SKU of the shards that can be used for any hero of the same class; empty if there are none.</summary>
    public string GetGenericCurrencyID(GameSession? session) =>
        session is null ? "" : GetCombatClass(session)?.m_combatClassCurrency ?? "";

    public BasicProgressionCost? GetUnlockCost(AssetLoader loader) =>
        loader.LoadAsset<ProgressionMappingTemplate>(m_progressionMappingTID)?.m_unlockCost;

    /// <summary>The price of the hero's passive talents, or null if there is nothing left to buy.</summary>
    public BasicProgressionCost? GetPassiveUnlockCost(ProgressionSaveData? progression) =>
        progression is { m_passivesUnlocked: false } && m_baseSkills.PassiveTalentCount > 0
            && m_passiveUnlockCost is { CostCount: > 0 }
            ? m_passiveUnlockCost
            : null;

    public SkillsComponent GetSkills(EventParticipant participant) =>
        m_skillsList.Find(skills => skills?.IsActive(participant) == true) ?? m_baseSkills;

    /// <summary>Only considers the first entry for the trigger, even if its requirements aren't met.</summary>
    public SerializedAnimationTrigger GetReplacementAnimation(SerializedAnimationTrigger original, EventParticipant participant) =>
        m_replacementAnimationTriggers.Find(entry => entry.ReplacedTrigger == original.VarName) is { } replacement
            && replacement.TestRequirements(participant)
            ? replacement.ReplacementAnimation
            : original;

    /// <summary>Creates the record of a new hero, including a record for each of its skills.</summary>
    public CombatantSaveData CreateSaveData(GameSession session, string inventoryID)
    {
        var progress = ProgressionMappingTemplate.CreateStartingProgress(m_progressionMappingTID, session.Loader);
        var hero = new CombatantSaveData(TID, inventoryID, progress);
        hero.m_skills.AddRange(
            m_baseSkills.ActivatableSkills.Select(skill => skill.CreateSaveData(session)).OfType<SkillSaveData>());
        hero.UpdateStars();
        return hero;
    }

    /// <summary>Creates a fighter for screens, with its initial progress, without items, and at full health.</summary>
    public CombatantInstance? CreateCombatant(GameSession session) =>
        CombatantInstance.CreateUICombatant(session, CreateSaveData(session, InventoryHelpers.BAD_INVENTORY_GUID_STR));

    public override void Check(ContentReport report)
    {
        // There are only nine rank flags, one for each dice slot.
        foreach (var skills in m_skillsList.Prepend(m_baseSkills).OfType<SkillsComponent>())
        {
            if (skills.ActiveSkillCount > MORVConsts.MAX_NUM_SKILLS)
                report.Error(
                    this, nameof(m_baseSkills), $"at most {MORVConsts.MAX_NUM_SKILLS} skills are allowed, not {skills.ActiveSkillCount}");
            if (skills.ActivatableSkills.Any(skill => skill.SlotCount > HeroRankFlags_Extensions.SLOTS_PER_SKILL))
                report.Error(
                    this, nameof(m_baseSkills), $"a skill has at most {HeroRankFlags_Extensions.SLOTS_PER_SKILL} dice slots");
        }

        if (m_passiveUnlockCost is { CostCount: not (0 or 3) })
            report.Error(this, nameof(m_passiveUnlockCost), "screens show three costs: shards, another currency and gold, in this order");
    }
}
