namespace MORV.Shared;

/// <summary>Makes effects of a kind last longer or shorter on each target; one with nothing left ends.</summary>
public class ChangeAugmentDurationSkillAction : AffectingAugmentTypeSkillAction
{
    public const string CHANGE_COUNT_GDS_NAME = "param2";
    public const string DURATION_CHANGE_GDS_NAME = "param3";

    /// <summary>How many effects, by level; empty means all.</summary>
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
