namespace MORV.Shared;

/// <summary>Excludes all later hits of the same use from the surplus damage.</summary>
public sealed class StopSurplusAccumulationSkillAction : SkillAction
{
    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context) => context.AllowSurplusAcculumlation = false;
}
