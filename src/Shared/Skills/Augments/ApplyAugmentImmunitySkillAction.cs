namespace MORV.Shared;

/// <summary>Takes a kind of effect off the targets and keeps it away until this is undone.</summary>
public sealed class ApplyAugmentImmunitySkillAction : AffectingAugmentTypeSkillAction
{
    public override void Execute(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            target.ApplyAugmentImmunity(AugmentTypeDescriptorTID);
    }

    public override void Invert(SkillActionInstanceInfo context)
    {
        foreach (var target in Targets(context))
            target.RemoveAugmentImmunity(AugmentTypeDescriptorTID);
    }
}
