namespace MORV.Shared;

/// <summary>Sets the health of all targets to their average. The targets should all be alive, because this doesn't revive anybody.</summary>
public sealed class HealthLinkSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        using var linked = Targets(context).Gather();
        var share = 1f / linked.Items.Count;
        float average = 0;
        foreach (var target in linked.Items)
            average += share * target.CurrentHealth;
        foreach (var target in linked.Items)
            context.SetHealth(target, CombatEquations.Round(average));
    }
}
