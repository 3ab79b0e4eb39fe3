namespace MORV.Shared;

/// <summary>Selects the targets with the highest or lowest value of a property, unless the player has chosen.</summary>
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

    /// <summary>Removes candidates that the AI must not select, although the player may.</summary>
    protected virtual void NarrowDown(in TargetChoice choice, List<CombatantInstance> candidates) { }
}

/// <summary>Selects the targets with the most health, relative to their maximum.</summary>
public class SelectTargetBasedOnBestHealthPolicy : SelectTargetsBasedOnBestPropertyPolicy
{
    public override float GetProperty(in TargetChoice choice, CombatantInstance candidate) => candidate.HealthPercentage;
}

/// <summary>Selects the targets with the least health, relative to their maximum.</summary>
public sealed class SelectTargetBasedOnLowestHealthPolicy : SelectTargetBasedOnBestHealthPolicy
{
    public override TargetingUtils.BestRule BestRule => TargetingUtils.BestRule.MIN;
}

/// <summary>Selects the targets with the highest value of a stat.</summary>
public sealed class SelectTargetBasedOnBestStatPolicy : SelectTargetsBasedOnBestPropertyPolicy
{
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_statTID;

    public override float GetProperty(in TargetChoice choice, CombatantInstance candidate) =>
        TargetingUtils.GetStatValue(candidate, m_statTID);
}

/// <summary>Selects the targets for whom the skill's actions are most useful.</summary>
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

/// <summary>Like the default policy, except that casters don't select themselves if there is anybody else.</summary>
public sealed class AllyFirstTargetPriorityPolicy : DefaultTargetPriorityPolicy
{
    protected override void NarrowDown(in TargetChoice choice, List<CombatantInstance> candidates)
    {
        if (candidates.Count != 1)
            candidates.Remove(choice.Caster);
    }
}
