namespace MORV.Shared;

/// <summary>Copies a fixed number of the targets' augments of a type to each recipient.</summary>
public sealed class CopyAugmentSkillAction : AffectingAugmentTypeSkillAction
{
    public const string COPY_COUNT_GDS_NAME = "param2";
    public const string COPY_TARGETS_GDS_NAME = "param3";

    [DataSheetField(COPY_COUNT_GDS_NAME)] public int m_copyCount;
    [DataSheetField(COPY_TARGETS_GDS_NAME)] [EnumFlag] public CombatTargetSelectionFlags m_copyTargets;

    public override void Execute(SkillActionInstanceInfo context)
    {
        using var recipients = new TargetEnumerable(context.CurrentTargets, m_copyTargets).Gather();
        foreach (var source in Targets(context))
            source.CopyAugmentsCount(AugmentTypeDescriptorTID, AtMost(m_copyCount), recipients.Items);
    }

    public override float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets, CombatInstance? battle) =>
        AugmentPriority.OfCopying(session, AugmentTypeDescriptorTID, new(targets, ActionTarget), new(targets, m_copyTargets));

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(COPY_COUNT_GDS_NAME, m_copyCount);
        args.AddTargets(COPY_TARGETS_GDS_NAME, m_copyTargets);
    }
}
