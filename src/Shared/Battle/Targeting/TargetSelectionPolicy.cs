namespace MORV.Shared;

/// <summary>Who chooses targets, for what, and for which group.</summary>
/// <param name="OtherTargetData">The skill's own targets, when those of its dice are chosen.</param>
public readonly record struct TargetChoice(
    GameSession Session, IHasSkillActions? Skill, CombatTargetSelector Selector, CombatantInstance Caster,
    CombatTargetData? OtherTargetData)
{
    public CombatInstance Combat => Caster.Combat!;
}

/// <summary>
/// Picks the targets among the candidates. The number, order and bounds of its draws are part of every recorded battle.
/// </summary>
public abstract class TargetSelectionPolicy : PolymorphicObject
{
    /// <summary>-1 keeps all candidates.</summary>
    public int m_count = 1;

    public virtual int TargetCount => m_count;

    /// <summary>Removes those who aren't chosen; the others keep their order.</summary>
    public abstract void SelectTargets(in TargetChoice choice, List<CombatantInstance> candidates);
}

/// <summary>Leaves it to chance.</summary>
public sealed class SelectRandomTargetPolicy : TargetSelectionPolicy
{
    public bool m_bypassPlayerSelection;

    public override void SelectTargets(in TargetChoice choice, List<CombatantInstance> candidates)
    {
        if (m_bypassPlayerSelection || !choice.Caster.SelectTarget(candidates))
            TargetingUtils.SelectRandomTargets(choice.Combat, TargetCount, candidates);
    }
}

/// <summary>Lets dice follow their skill: keeps those whom it targets.</summary>
public sealed class SelectFromOtherTargetsPolicy : TargetSelectionPolicy
{
    [EnumFlag] public CombatTargetSelectionFlags m_otherTargets;

    public override void SelectTargets(in TargetChoice choice, List<CombatantInstance> candidates)
    {
        for (var i = candidates.Count - 1; i >= 0; i--)
        {
            if (choice.OtherTargetData?.TargetsContainsCombatant(m_otherTargets, candidates[i]) != true)
                candidates.RemoveAt(i);
        }
    }
}
