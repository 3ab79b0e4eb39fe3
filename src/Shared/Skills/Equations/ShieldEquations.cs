namespace MORV.Shared;

/// <summary>A fraction of the target's current shields.</summary>
public abstract class TargetShieldsEquation(float share) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => (input.Target?.TotalShields ?? 0) * share;
}

public sealed class TargetShield30PercEquation() : TargetShieldsEquation(0.3f);
public sealed class TargetShield50PercEquation() : TargetShieldsEquation(0.5f);
public sealed class CurrentShieldsEquation() : TargetShieldsEquation(1);

/// <summary>A fraction of the target's maximum shields.</summary>
public abstract class TargetMaxShieldsEquation(float share) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => (input.Target?.MaxShields ?? 0) * share;
}

public sealed class TargetMaxShield30PercEquation() : TargetMaxShieldsEquation(0.3f);
public sealed class TargetMaxShield50PercEquation() : TargetMaxShieldsEquation(0.5f);

/// <summary>A fraction of the damage that the current hit does to its target's shields.</summary>
public abstract class SingleHitShieldDamageEquation(float share) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) =>
        input.Find<SingleHitDamageData>() is { } hit ? CombatEquations.SingleHitShieldDamagePercentage(hit, share) : 0;
}

public sealed class SingleHitShieldDamage25PercEquation() : SingleHitShieldDamageEquation(0.25f);
public sealed class SingleHitShieldDamage50PercEquation() : SingleHitShieldDamageEquation(0.5f);
public sealed class SingleHitShieldDamage100PercEquation() : SingleHitShieldDamageEquation(1);
