namespace MORV.Shared;

/// <summary>The default healing: a fraction of the caster's stat.</summary>
public class HealEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => CombatEquations.Heal(input.ScalingStat, input.Scalar);
}

/// <summary>The default amount of shields: a fraction of the caster's stat.</summary>
public sealed class ShieldEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => CombatEquations.Shielding(input.ScalingStat, input.Scalar);
}
