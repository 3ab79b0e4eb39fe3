namespace MORV.Shared;

/// <summary>Redirects the current hit to the action's targets, who take it for another fighter.</summary>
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
