namespace MORV.Shared;

/// <summary>Gives the targets the next turns, regardless of their initiative.</summary>
public sealed class ExtraTurnSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            context.Combat.ForceNextCombatant(target);
    }
}
