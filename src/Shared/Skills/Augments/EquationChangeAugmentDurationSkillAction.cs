namespace MORV.Shared;

/// <summary>Changes the time of effects of a kind by what an equation gives for each target.</summary>
public sealed class EquationChangeAugmentDurationSkillAction : AffectingAugmentTypeSkillAction
{
    /// <summary>How many effects, by level; empty means all.</summary>
    public List<int> m_changeCount = [];

    public SkillEquationComponent? m_durationEquation;

    public override void Execute(SkillActionInstanceInfo context)
    {
        int count = AtMost(m_changeCount.AtLevel(context.Progress, ALL));
        foreach (var target in Targets(context))
        {
            int change = CombatEquations.Round(m_durationEquation.Evaluate(this, context, target));
            target.ChangeAugmentDurationsCount(AugmentTypeDescriptorTID, count, change, Removals(context));
        }
    }

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add("param2", m_changeCount.AtLevel(args.Progress, ALL));
    }
}
