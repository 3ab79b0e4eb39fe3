namespace MORV.Shared;

/// <summary>Changes a stat by an amount that is multiplied by the result of an equation.</summary>
public sealed class ModifyStatSkillOverrideAction : BaseModifyStatSkillAction
{
    public const string EQUATION_GDS_NAME = "param4";
    public const string RECALCULATE_NAME = "param5";

    [DataSheetField(EQUATION_GDS_NAME)] public SkillEquationComponent? m_overrideEquation;

    /// <summary>Whether each execution replaces the change of the one before, instead of adding to it.</summary>
    [DataSheetField(RECALCULATE_NAME)] public bool m_recalculateOnExecution;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (m_recalculateOnExecution)
            Invert(context);
        base.Execute(context);
    }

    public override void CleanUp(SkillActionInstanceInfo context)
    {
        if (!m_recalculateOnExecution)
            base.CleanUp(context);
    }

    protected override float GetChange(SkillActionInstanceInfo context, CombatantInstance target) =>
        base.GetChange(context, target) * (m_overrideEquation == null ? 1 : m_overrideEquation.Evaluate(this, context, target));
}
