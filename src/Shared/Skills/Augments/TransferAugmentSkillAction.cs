namespace MORV.Shared;

/// <summary>Moves augments of a type from each target to all recipients.</summary>
public class TransferAugmentSkillAction : AffectingAugmentTypeSkillAction
{
    public const string MOVE_COUNT_GDS_NAME = "param2";
    public const string MOVE_TARGETS_GDS_NAME = "param3";
    [PublicAPI] public const string MAXIMUM_TARGETS_GDS_NAME = "param4";

    /// <summary>How many augments are moved, by level. Empty for all.</summary>
    [DataSheetField(MOVE_COUNT_GDS_NAME)] public List<int> m_moveCount = [];

    [DataSheetField(MOVE_TARGETS_GDS_NAME)] [EnumFlag] public CombatTargetSelectionFlags m_moveToTargets;

    public override void Execute(SkillActionInstanceInfo context)
    {
        using var sources = Targets(context).Gather();
        using var recipients = new TargetEnumerable(context.CurrentTargets, m_moveToTargets).Gather();
        var count = m_moveCount.AtLevel(context.Progress, ALL);
        if (count != 0 && sources.Items.Count > 0 && recipients.Items.Count > 0)
            Transfer(context, sources.Items, recipients.Items, count);
    }

    public override float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets, CombatInstance? battle) =>
        AugmentPriority.OfRemoving(session,
            new TargetEnumerable(targets, ActionTarget).AnyWithAugment(AugmentTypeDescriptorTID, carries: false));

    public override float GetTargetingPriorityModifier(GameSession session, CombatantInstance? candidate) =>
        AugmentPriority.OfSource(session, candidate, AugmentTypeDescriptorTID);

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(MOVE_COUNT_GDS_NAME, m_moveCount.AtLevel(args.Progress, ALL));
        args.AddTargets(MOVE_TARGETS_GDS_NAME, m_moveToTargets);
    }

    protected virtual void Transfer(SkillActionInstanceInfo context, List<CombatantInstance> sources,
        List<CombatantInstance> recipients, int count)
    {
        foreach (var source in sources)
            source.MoveAugmentsCount(AugmentTypeDescriptorTID, AtMost(count), recipients, Removals(context));
    }
}
