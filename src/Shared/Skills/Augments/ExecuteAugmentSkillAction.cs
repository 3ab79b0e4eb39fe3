namespace MORV.Shared;

/// <summary>Makes effects of a kind do now what they do each turn, which costs them one turn.</summary>
public sealed class ExecuteAugmentSkillAction : AffectingAugmentTypeSkillAction
{
    public const string CHANGE_COUNT_GDS_NAME = "param2";

    /// <summary>How many effects on each target, by level; empty means all.</summary>
    [DataSheetField(CHANGE_COUNT_GDS_NAME)] public List<int> m_changeCount = [];

    public override void Execute(SkillActionInstanceInfo context)
    {
        var count = AtMost(m_changeCount.AtLevel(context.Progress, ALL));
        foreach (var target in Targets(context))
            target.ExecuteAugmentsCount(AugmentTypeDescriptorTID, count, Removals(context));
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(CHANGE_COUNT_GDS_NAME, m_changeCount.AtLevel(args.Progress, ALL));
    }
}
