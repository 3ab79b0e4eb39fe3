namespace MORV.Shared;

/// <summary>Extends or shortens augments of a type on each target. Those without any remaining duration end.</summary>
public class ChangeAugmentDurationSkillAction : AffectingAugmentTypeSkillAction
{
    public const string CHANGE_COUNT_GDS_NAME = "param2";
    public const string DURATION_CHANGE_GDS_NAME = "param3";

    /// <summary>How many augments are changed, by level. Empty for all.</summary>
    [DataSheetField(CHANGE_COUNT_GDS_NAME)] public List<int> m_changeCount = [];

    [DataSheetField(DURATION_CHANGE_GDS_NAME)] public List<int> m_durationChange = [];

    public override void Execute(SkillActionInstanceInfo context)
    {
        var count = m_changeCount.AtLevel(context.Progress, ALL);
        var change = m_durationChange.AtLevel(context.Progress);
        if (count != 0 && change != 0)
            Change(context, count, change);
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(CHANGE_COUNT_GDS_NAME, m_changeCount.AtLevel(args.Progress, ALL));
        args.Add(DURATION_CHANGE_GDS_NAME, m_durationChange.AtLevel(args.Progress));
    }

    protected virtual void Change(SkillActionInstanceInfo context, int count, int change)
    {
        foreach (var target in Targets(context))
            target.ChangeAugmentDurationsCount(AugmentTypeDescriptorTID, AtMost(count), change, Removals(context));
    }
}
