namespace MORV.Shared;

/// <summary>Changes a stat by an amount that an equation multiplies.</summary>
public sealed class ModifyStatSkillOverrideAction : BaseModifyStatSkillAction
{
    public SkillEquationComponent? m_overrideEquation;

    /// <summary>Each run takes the place of the one before, instead of adding to it.</summary>
    public bool m_recalculateOnExecution;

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
