namespace MORV.Shared;

/// <summary>What can stand for the player in a profile.</summary>
public interface IHasAvatarIcon
{
    string GetAvatarKey();
    int GetAvatarSpriteTID();
    LocalizationText? GetAvatarDisplayName();
}

/// <summary>A hero or an enemy, as written in <c>content/heroes</c> and <c>content/enemies</c>.</summary>
[CreateETLObjectType("combatant")]
public sealed class CombatantTemplate : TemplateObject, IHasAvatarIcon, IHasDescriptors, IHasAppearance, ICreatesDisplayInfo
{
    /// <summary>Faction, class, element, rarity and any other tag.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    public AppearanceComponent? m_appearance;
    public StatsComponent? m_stats;
    public SkillsComponent m_baseSkills = new();

    /// <summary>Skill sets that take the place of the base skills while their requirements pass.</summary>
    public SkillsList m_skillsList = [];

    /// <summary>Talents that it has only on the enemy's side.</summary>
    [TemplateIDField(typeof(TalentTemplate))] public List<int> m_enemyPassiveTalentTIDs = [];

    [TemplateIDField(typeof(ProgressionMappingTemplate))] public int m_progressionMappingTID;

    /// <summary>The SKU of its own shards.</summary>
    public string m_associatedCurrency = "";

    public BasicProgressionCost? m_passiveUnlockCost;

    /// <summary>Higher comes first in lists.</summary>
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

    /// <summary>The SKU of the shards that serve every hero of its class; empty for none.</summary>
    public string GetGenericCurrencyID(GameSession? session) =>
        session is null ? "" : GetCombatClass(session)?.m_combatClassCurrency ?? "";

    public BasicProgressionCost? GetUnlockCost(AssetLoader loader) =>
        loader.LoadAsset<ProgressionMappingTemplate>(m_progressionMappingTID)?.m_unlockCost;

    /// <summary>What its passives still cost; null when there is nothing to buy.</summary>
    public BasicProgressionCost? GetPassiveUnlockCost(ProgressionSaveData? progression) =>
        progression is { m_passivesUnlocked: false } && m_baseSkills.PassiveTalentCount > 0
            && m_passiveUnlockCost is { CostCount: > 0 }
            ? m_passiveUnlockCost
            : null;

    public SkillsComponent GetSkills(EventParticipant participant) =>
        m_skillsList.Find(skills => skills.IsActive(participant)) ?? m_baseSkills;

    /// <summary>Only the first entry for the trigger is asked, also when its requirements fail.</summary>
    public SerializedAnimationTrigger GetReplacementAnimation(SerializedAnimationTrigger original, EventParticipant participant) =>
        m_replacementAnimationTriggers.Find(entry => entry.ReplacedTrigger == original.VarName) is { } replacement
            && replacement.TestRequirements(participant)
            ? replacement.ReplacementAnimation
            : original;

    /// <summary>The record of a hero who has just begun, with a record for each of its skills.</summary>
    public CombatantSaveData CreateSaveData(GameSession session, string inventoryID)
    {
        var progress = ProgressionMappingTemplate.CreateStartingProgress(m_progressionMappingTID, session.Loader);
        var hero = new CombatantSaveData(TID, inventoryID, progress);
        hero.m_skills.AddRange(
            m_baseSkills.ActivatableSkills.Select(skill => skill.CreateSaveData(session)).OfType<SkillSaveData>());
        hero.UpdateStars();
        return hero;
    }

    /// <summary>A fighter for screens: at its beginning, without items, at full health.</summary>
    public CombatantInstance? CreateCombatant(GameSession session) =>
        CombatantInstance.CreateUICombatant(session, CreateSaveData(session, InventoryHelpers.BAD_INVENTORY_GUID_STR));

    public override void Check(ContentReport report)
    {
        // A rank has nine flags, and no more.
        foreach (var skills in m_skillsList.Prepend(m_baseSkills))
        {
            if (skills.ActiveSkillCount > MORVConsts.MAX_NUM_SKILLS)
                report.Error(
                    this, nameof(m_baseSkills), $"at most {MORVConsts.MAX_NUM_SKILLS} skills, this has {skills.ActiveSkillCount}");
            if (skills.ActivatableSkills.Any(skill => skill.SlotCount > HeroRankFlags_Extensions.SLOTS_PER_SKILL))
                report.Error(
                    this, nameof(m_baseSkills), $"a skill has at most {HeroRankFlags_Extensions.SLOTS_PER_SKILL} dice slots");
        }
    }
}
