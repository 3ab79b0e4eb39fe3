namespace MORV.Shared;

/// <summary>The targets take the next turns, whatever their initiative.</summary>
public sealed class ExtraTurnSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            context.Combat.ForceNextCombatant(target);
    }
}
