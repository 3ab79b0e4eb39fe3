namespace MORV.Shared;

/// <summary>Sends the hit on to each target, who takes it in another's place.</summary>
public sealed class RedirectDamageSkillAction : SkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        if (context.Participant.GetDataByType<SingleHitDamageData>() is not { } hit)
            return;

        foreach (var target in Targets(context))
        {
            hit.ReplaceTarget(target);
            context.ApplyDamage(hit.Caster, target, hit);
        }
    }
}
