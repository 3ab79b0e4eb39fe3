namespace MORV.Shared;

/// <summary>Hits each target for all that it has left, past its shields.</summary>
public sealed class DetonateSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        var caster = context.Caster;
        foreach (var target in Targets(context))
        {
            var hit = new SingleHitDamageData(
                caster, target, false, 1, 0, 0, DamageSourceType.Detonate, target.CurrentHealth + target.TotalShields);
            using var lent = new EventDataScope(context.Participant, hit);
            context.ApplyDamageDirect(caster, target, hit);
        }
    }
}
