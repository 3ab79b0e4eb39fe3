namespace MORV.Shared;

/// <summary>The balancing of all battles, from <c>content/settings/combat.json</c>.</summary>
[CreateETLObjectType("combatsettings")]
public sealed class CombatSettings : TemplateObject
{
    public int m_maxInitiative = 100;
    public int m_initiativePerTurn;
    public int m_maxInitiativeDrainPerTurn = 50;

    // In seconds.
    public float m_turnActiveWaitTime = 0.5f;
    public float m_healthBarUpdateTime = 0.4f;

    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_maxHealthStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_currentHealthStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_speedStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_defenseStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_critChanceStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_critBonusStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_accuracyStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_resistStatTID;
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_resistanceStatTID;
    [TemplateIDField(typeof(StatTemplate))] public int m_shieldingStatTID;
    [TemplateIDField(typeof(StatTemplate))] public int m_healingStatTID;
    [TemplateIDField(typeof(StatTemplate))] public int m_counterStatTID;
    [TemplateIDField(typeof(StatTemplate))] public int m_powerRatingStatTID;

    // Attack against defence: the damage factor lies between these two limits, and is 1 if both stats are equal.
    public float m_defMultiMax = 2;
    public float m_defMultiMin = 0.5f;
    public float m_defMultiGrowth = 1;

    /// <summary>For designers; the formula doesn't read it.</summary>
    public float m_defMultiPivot;

    // Accuracy against resistance: the chance of success is at least Z, and equals the match percentage if both stats are equal.
    public float m_resistChanceZ = 0.3f;
    public float m_resistChanceGrowth = 1;
    public float m_resistChanceMatchPercent = 0.85f;

    public SkillEquationComponent? m_defaultDamageEquation;
    public SkillEquationComponent? m_defaultHealEquation;
    public SkillEquationComponent? m_defaultShieldEquation;
    public SkillEquationComponent? m_defaultResistChanceEquation;
    public SkillEquationComponent? m_defaultCritChanceEquation;
    public SkillEquationComponent? m_defaultCritDamageBonusEquation;

    [ReorderableListField] public List<CombatDamageModifier> m_damageModifiers = [];

    public int m_roundsForSuddenDeathStart = 5;
    public int m_roundsForSuddenDeathEscalation = 2;
    public List<float> m_suddenDeathDamageMultipliers = [];
    [EnumFlag] public DamageSourceTypeFlags m_suddenDeathDamageSources;

    [TemplateIDField(typeof(DescriptorTemplate))] public int m_buffDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_debuffDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_poisonDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_bombDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_dodgeDescriptorTID;

    public TargetFilterList m_alliesFilter = [];
    public TargetFilterList m_enemiesFilter = [];

    // How the AI rates targets.
    public float m_passesRequirementsTargetPriority = 10;
    public float m_above50DamageTargetPriority = 10;
    public float m_below50DamageTargetPriority = 20;
    public float m_missingAugmentTargetPriority = 15;
    public float m_duplicateAugmentTargetPenalty = -15;
    public float m_possessesAugmentsForRemovalTargetPriority = 15;
    public float m_missingRemovalTargetPenalty = -10;

    // How the AI rates skills.
    public float m_healSkillPriority = 50;
    public float m_healSkillPenalty = -50;
    public float m_healSkillThreshhold = 0.7f;
    public float m_augmentApplicationSkillPriority = 10;
    public float m_augmentApplicationSkillPenalty = -20;
    public float m_augmentRemovalSkillPriority = 15;
    public float m_augmentRemovalSkillPenalty = -30;

    [TemplateIDField(typeof(SkillSequenceTemplate))] public int m_triggerBasicFacesSequenceTID;
    public float m_timeBetweenEachBasicFaceStart = 0.25f;
    public float m_timeBetweenBasicFaceStartAndAbsorbStart = 0.35f;
    public float m_timeFromBasicFaceStartToTargetReaction = 0.6f;
    public bool m_diceImmediatelyFadeOnTrigger;
    public SerializedAnimationTrigger? m_diceHitAnimationTrigger;

    /// <summary>The part of its accuracy that a caster gains when one, two, ... dice show the same special face.</summary>
    public List<float> m_faceCountAccuracyBoost = [];

    // Euler angles in degrees.
    public Vector3 m_playerDiceRotation;
    public Vector3 m_enemyDiceRotation;

    [TemplateIDField] public int m_defaultBackdropTID;

    // The layouts of the floating texts over fighters.
    [TemplateIDField] public int m_skillText;
    [TemplateIDField] public int m_normalHealthDecreaseText;
    [TemplateIDField] public int m_normalHealthDecreaseText_basicFace;
    [TemplateIDField] public int m_criticalHealthDecreaseText;
    [TemplateIDField] public int m_healthIncreaseText;
    [TemplateIDField] public int m_criticalHealthIncreaseText;
    [TemplateIDField] public int m_criticalStrikeText;
    [TemplateIDField] public int m_reviveText;
    [TemplateIDField] public int m_shieldDecreaseText;
    [TemplateIDField] public int m_shieldDecreaseText_basicFace;
    [TemplateIDField] public int m_criticalShieldDecreaseText;
    [TemplateIDField] public int m_shieldIncreaseText;
    [TemplateIDField] public int m_initiativeDecreaseText;
    [TemplateIDField] public int m_initiativeIncreaseText;
    [TemplateIDField] public int m_weakRoshamboText;
    [TemplateIDField] public int m_strongRoshamboText;
    [TemplateIDField] public int m_augmentAppliedText;
    [TemplateIDField] public int m_augmentResistedText;
    [TemplateIDField] public int m_augmentBuffBlockedText;
    [TemplateIDField] public int m_augmentDebuffBlockedText;
    [TemplateIDField] public int m_immuneText;
    [TemplateIDField] public int m_provokedText;
    [TemplateIDField] public int m_bonusKillText;
    [TemplateIDField] public int m_dodgedText;
    [TemplateIDField] public int m_extraTurnText;
    [TemplateIDField] public int m_extraActionText;

    /// <summary>Returns the multiplier that follows the current one, or the last one if there are no more.</summary>
    public float GetNextSuddenDeathMultiplier(float current)
    {
        var all = m_suddenDeathDamageMultipliers;
        return all.Count == 0 ? 1 : all[Math.Min(all.IndexOf(current) + 1, all.Count - 1)];
    }

    public float GetDamageModifier(int fromDescriptor, int toDescriptor)
    {
        foreach (var entry in m_damageModifiers)
        {
            if (entry.m_fromDescriptorTID == fromDescriptor && entry.m_toDescriptorTID == toDescriptor)
                return entry.m_modifier;
        }
        return 1;
    }

    public float GetAccuracyBoostForFaceCount(int count) =>
        count < 1 || m_faceCountAccuracyBoost.Count == 0
            ? 0
            : m_faceCountAccuracyBoost[Math.Min(count, m_faceCountAccuracyBoost.Count) - 1];

    public override void Check(ContentReport report)
    {
        if (m_maxInitiative < 1)
            report.Error(this, nameof(m_maxInitiative), "must be at least 1");

        Need(m_defaultDamageEquation, nameof(m_defaultDamageEquation));
        Need(m_defaultHealEquation, nameof(m_defaultHealEquation));
        Need(m_defaultShieldEquation, nameof(m_defaultShieldEquation));
        Need(m_defaultResistChanceEquation, nameof(m_defaultResistChanceEquation));
        Need(m_defaultCritChanceEquation, nameof(m_defaultCritChanceEquation));
        Need(m_defaultCritDamageBonusEquation, nameof(m_defaultCritDamageBonusEquation));

        void Need(SkillEquationComponent? equation, string field)
        {
            if (equation is null)
                report.Error(this, field, "is missing; name the equation for skills that have none of their own");
        }
    }
}

/// <summary>The damage factor of one element against another.</summary>
public sealed class CombatDamageModifier : AutoPropertyBase
{
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_fromDescriptorTID;
    [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_toDescriptorTID;
    public float m_modifier = 1;
}
