namespace MORV.Shared;

/// <summary>Removes augments of a type from the targets, and makes them immune to new ones until the action is reverted.</summary>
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
