namespace MORV.Shared;

/// <summary>Takes effects of a kind off each target, the oldest first.</summary>
public class RemoveAugmentSkillAction : AffectingAugmentTypeSkillAction, IHasAugmentTID
{
    public const string REMOVE_COUNT_GDS_NAME = "param2";
    public const string RUN_ON_REMOVE_GDS_NAME = "param3";

    [DataSheetField(REMOVE_COUNT_GDS_NAME)] public List<int> m_removeCountList = [];

    /// <summary>The effects do what they do when they run out: a bomb goes off.</summary>
    [DataSheetField(RUN_ON_REMOVE_GDS_NAME)] public bool m_runOnRemoved;

    public int AugmentTID => AugmentTypeDescriptorTID;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var count = AtMost(m_removeCountList.AtLevel(context.Progress));
        foreach (var target in Targets(context))
        {
            if (target.RemoveAugmentCount(AugmentTypeDescriptorTID, count, m_runOnRemoved, Removals(context)))
                context.EmitAugmentRemovedFloatText(target);
        }
    }

    public override float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets, CombatInstance? battle) =>
        AugmentPriority.OfRemoving(session, new TargetEnumerable(targets, ActionTarget).AnyWithAugment(AugmentTypeDescriptorTID));

    public override float GetTargetingPriorityModifier(GameSession session, CombatantInstance? candidate) =>
        AugmentPriority.OfSource(session, candidate, AugmentTypeDescriptorTID);

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(REMOVE_COUNT_GDS_NAME, m_removeCountList.AtLevel(args.Progress));
        args.AddYesNo(RUN_ON_REMOVE_GDS_NAME, m_runOnRemoved);
    }
}

/// <summary>For a die's special face. Nobody resists a removal, so more dice change nothing.</summary>
public sealed class DiceFaceBoostedRemoveAugmentSkillAction : RemoveAugmentSkillAction;
