namespace MORV.Shared;

/// <summary>The context of a target selection: the caster, the skill and the group that is being filled.</summary>
/// <param name="OtherTargetData">The skill's own targets, if those of its dice are being selected.</param>
public readonly record struct TargetChoice(
    GameSession Session, IHasSkillActions? Skill, CombatTargetSelector Selector, CombatantInstance Caster,
    CombatTargetData? OtherTargetData)
{
    public CombatInstance Combat => Caster.Combat!;
}

/// <summary>
/// Selects the targets from the candidates. Recorded battles depend on how many random numbers this uses, in which order and with which
/// limits.
/// </summary>
public abstract class TargetSelectionPolicy : PolymorphicObject
{
    /// <summary>-1 keeps all candidates.</summary>
    private readonly int m_count = 1;

    public virtual int TargetCount => m_count;

    /// <summary>Removes those who aren't chosen; the others keep their order.</summary>
    public abstract void SelectTargets(in TargetChoice choice, List<CombatantInstance> candidates);
}

/// <summary>Selects targets at random, unless the player has chosen.</summary>
public sealed class SelectRandomTargetPolicy : TargetSelectionPolicy
{
    public bool m_bypassPlayerSelection;

    public override void SelectTargets(in TargetChoice choice, List<CombatantInstance> candidates)
    {
        if (m_bypassPlayerSelection || !choice.Caster.SelectTarget(candidates))
            TargetingUtils.SelectRandomTargets(choice.Combat, TargetCount, candidates);
    }
}

/// <summary>Selects those candidates that the skill itself targets, so that dice have the same targets as their skill.</summary>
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
