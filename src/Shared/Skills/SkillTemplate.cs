using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A skill, as defined in <c>content/skills</c>: its targets, what it does to them, and its cooldown.</summary>
[CreateETLObjectType("skill")]
public sealed class SkillTemplate : TemplateObject, IHasDescriptors, IHasAppearance, IHasSkillActions
{
    public enum StartingCooldownTime { CooledDown, NotCooledDown }

    [TemplateIDField(typeof(SkillSequenceTemplate))] private readonly int m_sequenceTID;
    private readonly SkillSelectionRuleComponent? m_skillSelectionRule;
    private readonly float m_defaultPriority;
    [TemplateIDField(typeof(TargetingRule))] private readonly int m_primaryTargetRuleTID;
    [TemplateIDField(typeof(TargetingRule))] private readonly int m_secondaryTargetRuleTID;
    private readonly SkillActionList m_actions = [];
    private readonly SpecificSoundGroup? m_overrideTargetSound;
    private readonly bool m_allowCounterAttacks;
    [TemplateIDField(typeof(ProgressionMappingTemplate))] private readonly int m_progressionMappingTID;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];
    private readonly SkillAppearance? m_appearance;
    private readonly List<int> m_cooldownTurnsList = [];
    private readonly StartingCooldownTime m_startingCooldown;

    public int SequenceTID => m_sequenceTID;

    /// <summary>Decides when the AI can choose the skill. If null, it never does.</summary>
    public SkillSelectionRuleComponent? SkillSelectionRule => m_skillSelectionRule;

    public float DefaultPriority => m_defaultPriority;
    public SkillActionList Actions => m_actions;

    /// <summary>The sound of choosing a target; null for the usual one.</summary>
    public SpecificSoundGroup? OverrideTargetSound => m_overrideTargetSound;

    public bool AllowCounterAttacks => m_allowCounterAttacks;
    public int ProgressionMappingTID => m_progressionMappingTID;
    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;
    public SkillAppearance? Appearance => m_appearance;
    public StartingCooldownTime StartingCooldown => m_startingCooldown;
    public string DebugName => name;

    AppearanceComponent? IHasAppearance.Appearance => m_appearance;

    [PublicAPI]
    public static ItemType GetItemType() => new("Skill", PurchaseType.Durable);

    public static int GetProgressionMappingTID(int skillTID, AssetLoader loader) =>
        loader.LoadAsset<SkillTemplate>(skillTID)?.m_progressionMappingTID ?? 0;

    public int GetCooldownTurns(ProgressionSaveData? progress) => m_cooldownTurnsList.AtLevel(progress);

    public TargetingRule? GetPrimaryTargetRule(GameSession session) =>
        session.Loader.LoadAsset<TargetingRule>(m_primaryTargetRuleTID);

    public TargetingRule? GetSecondaryTargetRule(GameSession session) =>
        session.Loader.LoadAsset<TargetingRule>(m_secondaryTargetRuleTID);

    public void GetPrimaryTargets(CombatInstance battle, CombatTargetData targets, GameSession session) =>
        TargetingUtils.EvaluateTargetRule(this, GetPrimaryTargetRule(session), battle, targets, primary: true);

    public void GetSecondaryTargets(CombatInstance battle, CombatTargetData targets, GameSession session) =>
        TargetingUtils.EvaluateTargetRule(this, GetSecondaryTargetRule(session), battle, targets, primary: false);

    public void BuildTargetData(CombatInstance battle, CombatTargetData targets, bool withSecondary, GameSession session)
    {
        GetPrimaryTargets(battle, targets, session);
        if (withSecondary)
            GetSecondaryTargets(battle, targets, session);
    }

    /// <summary>Keeps only those fighters in the list that the skill can target.</summary>
    public void BuildTargetableList(CombatInstance battle, CombatTargetData? targets, List<CombatantInstance> fighters)
    {
        if (targets?.Caster is { } caster)
            GetPrimaryTargetRule(battle.GameSession)?.FilterList(battle.GameSession, caster, fighters, targets);
    }

    /// <summary>Creates the fighter's own copy of the skill. If the fighter has no save data for it, it starts with the given progression.</summary>
    public CombatantSkillInstance CreateCombatantSkillInstance(int skillIndex, CombatantInstance combatant,
        ProgressionSaveData? defaultProgress, IReadOnlyList<ItemSaveData>? inventory)
    {
        var saveData = combatant.SaveData?.GetSkillSaveData(TID) ?? new SkillSaveData(TID, defaultProgress);
        return new CombatantSkillInstance(this, saveData, combatant, skillIndex, inventory);
    }

    /// <summary>Returns the values for the placeholders in the skill's description, at the given progression.</summary>
    public Dictionary<string, object> GetArgDict(GameSession session, ProgressionSaveData? progress,
        Dictionary<string, object>? args = null, string prepend = "") =>
        m_actions.GenerateArgDict(session, progress, args, prepend);

    public override void Check(ContentReport report)
    {
        if (m_startingCooldown == StartingCooldownTime.NotCooledDown && m_cooldownTurnsList.Count == 0)
            report.Error(this, nameof(m_startingCooldown), "the skill has no cooldown to start with");
    }
}
