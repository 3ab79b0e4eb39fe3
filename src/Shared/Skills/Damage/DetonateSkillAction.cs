namespace MORV.Shared;

/// <summary>Hits each target for all of its remaining health, ignoring shields.</summary>
public sealed class DetonateSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        var caster = context.Caster;
        foreach (var target in Targets(context))
        {
            var hit = new SingleHitDamageData(
                caster, target, false, 1, 0, 0, DamageSourceType.Detonate, target.CurrentHealth + target.TotalShields);
            using var scope = new EventDataScope(context.Participant, hit);
            context.ApplyDamageDirect(caster, target, hit);
        }
    }
}
