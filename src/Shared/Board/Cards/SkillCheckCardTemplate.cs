namespace MORV.Shared;

/// <summary>A skill check: a die roll plus the bonuses of one hero must reach a number. The result affects the next battle.</summary>
public abstract class BaseSkillCheckCardTemplate : CardTemplate
{
    private readonly int m_rollRequirement;
    [ReorderableListField] private readonly List<SKUAmount> m_skuRewards = [];
    [TemplateIDField(typeof(AugmentTemplate))] private readonly int m_successAugment;
    private readonly int m_successAugmentNumTurns;
    private readonly CombatTeamID m_successAugmentTarget;
    [TemplateIDField(typeof(AugmentTemplate))] private readonly int m_failAugment;
    private readonly int m_failAugmentNumTurns;
    private readonly CombatTeamID m_failAugmentTarget;

    public int RollRequirement => m_rollRequirement;
    public IReadOnlyList<SKUAmount> SKURewards => m_skuRewards;
    public int SuccessAugment => m_successAugment;
    public int SuccessAugmentNumTurns => m_successAugmentNumTurns;
    public CombatTeamID SuccessAugmentTarget => m_successAugmentTarget;
    public int FailAugment => m_failAugment;
    public int FailAugmentNumTurns => m_failAugmentNumTurns;
    public CombatTeamID FailAugmentTarget => m_failAugmentTarget;

    /// <summary>Returns the three conditions that give a bonus, in the order in which they are shown. Null for one that this card lacks.</summary>
    public abstract IReadOnlyList<SkillCheckCondition?> GetConditions(CombatantSaveData hero, GameSession session);

    /// <summary>Whether the card is meant for this hero. If it is meant for none of the heroes present, anybody can take the check.</summary>
    public virtual bool IsAskedFor(CombatantSaveData hero, GameSession session) => true;

    /// <summary>Returns the hero's bonus for the roll.</summary>
    public int GetModifier(CombatantSaveData hero, GameSession session) =>
        GetConditions(hero, session).Sum(condition => condition is { IsMet: true } met ? met.Modifier : 0);

    /// <returns>Null if this result doesn't affect the next battle.</returns>
    public EncounterModifierSaveData? GetEncounterModifier(bool success)
    {
        var (augmentTID, turns, team) = success
            ? (m_successAugment, m_successAugmentNumTurns, m_successAugmentTarget)
            : (m_failAugment, m_failAugmentNumTurns, m_failAugmentTarget);
        return augmentTID == 0 ? null : new() { AugmentTID = augmentTID, TurnCount = turns, TeamID = team };
    }
}

/// <summary>A skill check that favours a faction, a class and an element.</summary>
[CreateETLObjectType("skillcheckcard")]
public sealed class SkillCheckCardTemplate : BaseSkillCheckCardTemplate
{
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_faction;

    /// <summary>Counted from 0, like a hero's level.</summary>
    private readonly int m_factionLevel;

    private readonly int m_factionMod;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_class;
    private readonly int m_classStars;
    private readonly int m_classMod;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_element;
    private readonly int m_elementMod;

    public int Faction => m_faction;
    public int FactionLevel => m_factionLevel;
    public int FactionMod => m_factionMod;
    public int Class => m_class;
    public int ClassStars => m_classStars;
    public int ClassMod => m_classMod;
    public int Element => m_element;
    public int ElementMod => m_elementMod;

    /// <summary>The level as shown to players, who count from 1.</summary>
    public int FactionLevelDisplay => m_factionLevel + 1;

    public override IReadOnlyList<SkillCheckCondition?> GetConditions(CombatantSaveData hero, GameSession session)
    {
        var has = hero.GetTemplate(session.Loader)?.DescriptorTIDs ?? [];
        var progress = hero.Progress;
        return
        [
            Condition(m_faction, SkillCheckCondition.Measure.Level, m_factionLevel, m_factionMod, progress.m_level),
            Condition(m_class, SkillCheckCondition.Measure.Stars, m_classStars, m_classMod, progress.m_stars),
            Condition(m_element, SkillCheckCondition.Measure.None, 0, m_elementMod, 0),
        ];

        SkillCheckCondition? Condition(int descriptorTID, SkillCheckCondition.Measure measure, int least, int modifier, int reached) =>
            descriptorTID == tid.NULL ? null : new(descriptorTID, measure, least, modifier, has.Contains(descriptorTID) && reached >= least);
    }

    public override BoardAction CreateAction(EventParticipant participant) => new PresentSkillCheckAction(this);
}

/// <summary>A condition that gives a bonus in a skill check.</summary>
/// <param name="SubjectTID">The descriptor that the hero must have, or the hero who is needed.</param>
/// <param name="Least">The minimum level or number of stars, counted from 0.</param>
public sealed record SkillCheckCondition(int SubjectTID, SkillCheckCondition.Measure MeasuredBy, int Least, int Modifier, bool IsMet)
{
    public enum Measure { None, Level, Stars }
}
