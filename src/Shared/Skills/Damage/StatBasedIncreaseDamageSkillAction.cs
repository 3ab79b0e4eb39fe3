namespace MORV.Shared;

/// <summary>
/// Increases the damage of the current hit by a fraction of the attacker's stat. Unlike in the base class, the scalar isn't a percentage.
/// </summary>
public sealed class StatBasedIncreaseDamageSkillAction : ScaledSkillAction
{
    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.Participant.GetDataByType<SingleHitDamageData>() is { } hit)
            hit.BaseDamage += CombatEquations.Round(TargetingUtils.GetStatValue(hit.Caster, StatTID) * GetScalar(context.Progress));
    }
}
