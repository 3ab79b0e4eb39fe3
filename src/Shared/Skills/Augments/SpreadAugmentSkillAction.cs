namespace MORV.Shared;

/// <summary>Copies the targets' augments of a type to each recipient. Their number can increase with the level.</summary>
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
