namespace MORV.Shared;

/// <summary>Gives all targets the average of their health. Aim it at the living only: it doesn't revive.</summary>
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
