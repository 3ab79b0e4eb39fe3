namespace MORV.Shared;

/// <summary>Lets each target use one more skill in its turn.</summary>
public sealed class ExtraActionSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            target.IncrementActionsRemaining();
    }
}
