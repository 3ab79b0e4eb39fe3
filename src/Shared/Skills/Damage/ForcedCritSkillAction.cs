namespace MORV.Shared;

/// <summary>Makes all later hits and heals of the same use critical.</summary>
public sealed class ForcedCritSkillAction : SkillAction
{
    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context) => context.ForcedCrit = true;

    public override void Invert(SkillActionInstanceInfo context) => context.ForcedCrit = false;
}
