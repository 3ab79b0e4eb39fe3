namespace MORV.Shared;

/// <summary>Removes augments of a type from each target, starting with the oldest.</summary>
public class RemoveAugmentSkillAction : AffectingAugmentTypeSkillAction, IHasAugmentTID
{
    public const string REMOVE_COUNT_GDS_NAME = "param2";
    public const string RUN_ON_REMOVE_GDS_NAME = "param3";

    [DataSheetField(REMOVE_COUNT_GDS_NAME)] public List<int> m_removeCountList = [];

    /// <summary>Whether the augments execute the same actions as when they run out. A bomb explodes, for example.</summary>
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

/// <summary>Used for the special face of a die. Additional dice have no effect, because targets can't resist a removal.</summary>
public sealed class DiceFaceBoostedRemoveAugmentSkillAction : RemoveAugmentSkillAction
{
    public override float GetCasterAccuracyBoost(SkillActionInstanceInfo context, CombatantInstance caster,
        CombatantInstance target) => context.GetDiceFaceAccuracyBoost(caster, this);
}
