namespace MORV.Shared;

/// <summary>The targets must attack the caster, with their plain attack.</summary>
public sealed class SetProvokedSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context) => Provoke(context, true);

    public override void Invert(SkillActionInstanceInfo context) => Provoke(context, false);

    private void Provoke(SkillActionInstanceInfo context, bool on)
    {
        foreach (var target in Targets(context))
            target.SetProvoked(context.Caster, on);
    }
}
