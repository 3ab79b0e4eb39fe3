namespace MORV.Shared;

/// <summary>Gives each target shields. On a die's basic face it adds the value rolled.</summary>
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
        using var announced = AddEventData(context);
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
