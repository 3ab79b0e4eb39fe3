namespace MORV.Shared;

/// <summary>Changes the duration of augments of a type by an amount that an equation calculates for each target.</summary>
public sealed class EquationChangeAugmentDurationSkillAction : AffectingAugmentTypeSkillAction
{
    public const string CHANGE_COUNT_GDS_NAME = "param2";
    public const string DURATION_CHANGE_GDS_NAME = "param3";

    /// <summary>How many augments are changed, by level. Empty for all.</summary>
    [DataSheetField(CHANGE_COUNT_GDS_NAME)] public List<int> m_changeCount = [];

    [DataSheetField(DURATION_CHANGE_GDS_NAME)] public SkillEquationComponent? m_durationEquation;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var count = AtMost(m_changeCount.AtLevel(context.Progress, ALL));
        foreach (var target in Targets(context))
        {
            var change = CombatEquations.Round(m_durationEquation.Evaluate(this, context, target));
            target.ChangeAugmentDurationsCount(AugmentTypeDescriptorTID, count, change, Removals(context));
        }
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(CHANGE_COUNT_GDS_NAME, m_changeCount.AtLevel(args.Progress, ALL));
    }
}
