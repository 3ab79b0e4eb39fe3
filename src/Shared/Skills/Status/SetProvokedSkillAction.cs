namespace MORV.Shared;

/// <summary>Forces the targets to attack the caster with their attack skill.</summary>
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
