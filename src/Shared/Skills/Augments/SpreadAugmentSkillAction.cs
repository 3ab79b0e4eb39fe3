namespace MORV.Shared;

/// <summary>Gives every recipient a copy of the targets' effects of a kind; more of them as the skill rises.</summary>
public sealed class SpreadAugmentSkillAction : TransferAugmentSkillAction
{
    public override float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets, CombatInstance? battle) =>
        AugmentPriority.OfCopying(session, AugmentTypeDescriptorTID, new(targets, ActionTarget), new(targets, m_moveToTargets));

    protected override void Transfer(SkillActionInstanceInfo context, List<CombatantInstance> sources,
        List<CombatantInstance> recipients, int count)
    {
        foreach (var source in sources)
            source.CopyAugmentsCount(AugmentTypeDescriptorTID, AtMost(count), recipients);
    }
}
