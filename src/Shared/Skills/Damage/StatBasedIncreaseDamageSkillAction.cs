namespace MORV.Shared;

/// <summary>Adds a share of the attacker's stat to the hit that is being worked out. Its scalar is a fraction, not percent.</summary>
public sealed class StatBasedIncreaseDamageSkillAction : ScaledSkillAction
{
    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.Participant.GetDataByType<SingleHitDamageData>() is { } hit)
            hit.BaseDamage += CombatEquations.Round(TargetingUtils.GetStatValue(hit.Caster, StatTID) * GetScalar(context.Progress));
    }
}
