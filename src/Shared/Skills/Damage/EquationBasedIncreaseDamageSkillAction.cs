namespace MORV.Shared;

/// <summary>Increases the damage of the current hit by the result of an equation.</summary>
public sealed class EquationBasedIncreaseDamageSkillAction : SkillAction
{
    public const string EQUATION_GDS_NAME = "param1";

    [DataSheetField(EQUATION_GDS_NAME)] public SkillEquationComponent? m_equation;

    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        if (m_equation != null && context.Participant.GetDataByType<SingleHitDamageData>() is { } hit)
            hit.BaseDamage += CombatEquations.Round(
                m_equation.GetValue(context.Session, this, hit.Caster, hit.Target, context, context.Progress));
    }
}
