namespace MORV.Shared;

/// <summary>A fraction of the caster's full health.</summary>
public abstract class CasterHealthEquation(float share) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => (input.Caster?.MaxHealth ?? 0) * share;
}

public sealed class CasterHP5PercEquation() : CasterHealthEquation(0.05f);
public sealed class CasterHP10PercEquation() : CasterHealthEquation(0.1f);

/// <summary>A fraction of the caster's full health, limited to 30% of the target's.</summary>
public abstract class CappedCasterHealthEquation(float share) : CasterHealthEquation(share)
{
    protected override float GetValue(in EquationInput input) =>
        Math.Min(base.GetValue(input), (input.Target?.MaxHealth ?? 0) * 0.3f);
}

public sealed class CasterHP5PercCapAtTarget30PercEquation() : CappedCasterHealthEquation(0.05f);
public sealed class CasterHP10PercCapAtTarget30PercEquation() : CappedCasterHealthEquation(0.1f);

/// <summary>A fraction of the health that the target has more than the caster.</summary>
public abstract class HealthDifferenceEquation(float share) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) =>
        CombatEquations.CasterTargetHealthDifferencePercentage(input.Caster, input.Target, share);
}

public sealed class CasterTargetHealthDifference10PercEquation() : HealthDifferenceEquation(0.1f);
public sealed class CasterTargetHealthDifference25PercEquation() : HealthDifferenceEquation(0.25f);
public sealed class CasterTargetHealthDifference50PercEquation() : HealthDifferenceEquation(0.5f);
