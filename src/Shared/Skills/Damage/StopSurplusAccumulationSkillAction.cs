namespace MORV.Shared;

/// <summary>The later hits of this use add nothing more to the damage beyond killing blows.</summary>
public sealed class StopSurplusAccumulationSkillAction : SkillAction
{
    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context) => context.AllowSurplusAcculumlation = false;
}
