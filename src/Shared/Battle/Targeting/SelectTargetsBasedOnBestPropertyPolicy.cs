namespace MORV.Shared;

/// <summary>Picks those with the most, or the least, of something, unless the player has picked.</summary>
public abstract class SelectTargetsBasedOnBestPropertyPolicy : TargetSelectionPolicy
{
    public virtual TargetingUtils.BestRule BestRule => TargetingUtils.BestRule.MAX;

    public abstract float GetProperty(in TargetChoice choice, CombatantInstance candidate);

    public override void SelectTargets(in TargetChoice choice, List<CombatantInstance> candidates)
    {
        if (choice.Caster.SelectTarget(candidates) || TargetCount == -1)
            return;
        NarrowDown(choice, candidates);
        choice.Combat.Targeting.SelectBestTargets(this, choice, candidates);
    }

    /// <summary>Removes those whom only a player would pick.</summary>
    protected virtual void NarrowDown(in TargetChoice choice, List<CombatantInstance> candidates) { }
}

/// <summary>The least hurt.</summary>
public class SelectTargetBasedOnBestHealthPolicy : SelectTargetsBasedOnBestPropertyPolicy
{
    public override float GetProperty(in TargetChoice choice, CombatantInstance candidate) => candidate.HealthPercentage;
}

/// <summary>The most hurt.</summary>
public sealed class SelectTargetBasedOnLowestHealthPolicy : SelectTargetBasedOnBestHealthPolicy
{
    public override TargetingUtils.BestRule BestRule => TargetingUtils.BestRule.MIN;
}

/// <summary>Who has the most of a stat.</summary>
public sealed class SelectTargetBasedOnBestStatPolicy : SelectTargetsBasedOnBestPropertyPolicy
{
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_statTID;

    public override float GetProperty(in TargetChoice choice, CombatantInstance candidate) =>
        TargetingUtils.GetStatValue(candidate, m_statTID);
}

/// <summary>On whom the skill's actions would do the most good.</summary>
public class DefaultTargetPriorityPolicy : SelectTargetsBasedOnBestPropertyPolicy
{
    public override float GetProperty(in TargetChoice choice, CombatantInstance candidate)
    {
        if (choice.Skill?.Actions is not { } actions)
            return 0;

        float priority = 0;
        foreach (var action in actions)
        {
            if (action is null || !action.ActionTarget.ContainsSelector(choice.Selector))
                continue;
            priority += action.GetTargetingPriorityModifier(choice.Session, candidate);
            if (action.HasRequirement() && action.TestRequirement(choice.Combat.Targeting.GetTrialParticipant(choice.Caster, candidate)))
                priority += choice.Session.CombatSettings.m_passesRequirementsTargetPriority;
        }
        return priority;
    }
}

/// <summary>By priority too, but the caster comes last.</summary>
public sealed class AllyFirstTargetPriorityPolicy : DefaultTargetPriorityPolicy
{
    protected override void NarrowDown(in TargetChoice choice, List<CombatantInstance> candidates)
    {
        if (candidates.Count != 1)
            candidates.Remove(choice.Caster);
    }
}
