namespace MORV.Shared;

/// <summary>The targets must attack the caster, with their plain attack.</summary>
public sealed class SetProvokedSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            target.ProvokeTarget = context.Caster;
    }

    public override void Invert(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
        {
            if (target.ProvokeTarget == context.Caster)
                target.ProvokeTarget = null;
        }
    }
}
