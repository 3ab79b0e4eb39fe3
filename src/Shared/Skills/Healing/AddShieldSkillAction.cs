namespace MORV.Shared;

/// <summary>Gives shields to each target. For the basic face of a die, the rolled value is added.</summary>
public sealed class AddShieldSkillAction : ScaledSkillAction
{
    public const string EQUATION_GDS_NAME = "param3";

    [DataSheetField(EQUATION_GDS_NAME)] public SkillEquationComponent? m_overrideEquation;

    public SkillEquationComponent? GetShieldEquation(GameSession session) =>
        m_overrideEquation ?? session.CombatSettings.m_defaultShieldEquation;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var caster = context.Caster;
        var face = context.ActiveFaceValue;
        using var scope = AddEventData(context);
        foreach (var target in Targets(context))
        {
            if (Resists(context, caster, target))
                continue;

            var shields = GetShieldEquation(context.Session).Evaluate(this, context, target);
            var shielding = (target.StatsContainer?.Shielding ?? 0) + 1;
            context.ApplyShields(caster, target, CombatEquations.Round(face + shields * shielding));
        }
    }
}
