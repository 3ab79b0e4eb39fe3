namespace MORV.Shared;

/// <summary>Makes augments of a type execute their actions for a turn immediately. This reduces their duration by one turn.</summary>
public sealed class ExecuteAugmentSkillAction : AffectingAugmentTypeSkillAction
{
    public const string CHANGE_COUNT_GDS_NAME = "param2";

    /// <summary>How many augments on each target are executed, by level. Empty for all.</summary>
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
