namespace MORV.Shared;

/// <summary>An upper limit for amounts that depend on the target's health, which would otherwise be excessive for a boss.</summary>
public enum HealthCap { None, CasterHealth, TenTimesCasterBaseHealth }

/// <summary>A fraction of the target's full health.</summary>
public abstract class TargetHealthEquation(float share, HealthCap cap = HealthCap.None) : SkillEquationComponent
{
    internal static float Capped(float amount, HealthCap cap, in EquationInput input)
    {
        if (cap == HealthCap.None)
            return amount;
        if (input.Target == null || input.Caster?.StatsContainer is not { } stats)
            return 0;
        return Math.Max(0, Math.Min(amount, cap == HealthCap.CasterHealth ? stats.MaxHealth : stats.UnadjustedMaxHealth * 10));
    }

    protected override float GetValue(in EquationInput input) => Capped((input.Target?.MaxHealth ?? 0) * share, cap, input);
}

public sealed class TargetHP2Point5PercEquation() : TargetHealthEquation(0.025f);
public sealed class TargetHP5PercEquation() : TargetHealthEquation(0.05f);
public sealed class TargetHP10PercEquation() : TargetHealthEquation(0.1f);
public sealed class TargetHP15PercEquation() : TargetHealthEquation(0.15f);
public sealed class TargetHP20PercEquation() : TargetHealthEquation(0.2f);
public sealed class TargetHP25PercEquation() : TargetHealthEquation(0.25f);
public sealed class TargetHP100PercEquation() : TargetHealthEquation(1);

public sealed class TargetHP5PercHealthCapEquation() : TargetHealthEquation(0.05f, HealthCap.CasterHealth);
public sealed class TargetHP10PercHealthCapEquation() : TargetHealthEquation(0.1f, HealthCap.CasterHealth);
public sealed class TargetHP15PercHealthCapEquation() : TargetHealthEquation(0.15f, HealthCap.CasterHealth);
public sealed class TargetHP20PercHealthCapEquation() : TargetHealthEquation(0.2f, HealthCap.CasterHealth);
public sealed class TargetHP25PercHealthCapEquation() : TargetHealthEquation(0.25f, HealthCap.CasterHealth);
public sealed class TargetHP100PercHealthCapEquation() : TargetHealthEquation(1, HealthCap.CasterHealth);

public sealed class TargetHP5PercHealthUnadjustedCapEquation() : TargetHealthEquation(0.05f, HealthCap.TenTimesCasterBaseHealth);
public sealed class TargetHP10PercHealthUnadjustedCapEquation() : TargetHealthEquation(0.1f, HealthCap.TenTimesCasterBaseHealth);
public sealed class TargetHP15PercHealthUnadjustedCapEquation() : TargetHealthEquation(0.15f, HealthCap.TenTimesCasterBaseHealth);
public sealed class TargetHP20PercHealthUnadjustedCapEquation() : TargetHealthEquation(0.2f, HealthCap.TenTimesCasterBaseHealth);
public sealed class TargetHP25PercHealthUnadjustedCapEquation() : TargetHealthEquation(0.25f, HealthCap.TenTimesCasterBaseHealth);
public sealed class TargetHP100PercHealthUnadjustedCapEquation() : TargetHealthEquation(1, HealthCap.TenTimesCasterBaseHealth);

/// <summary>The default damage plus a fraction of the target's full health.</summary>
public abstract class DamagePlusTargetHealthEquation(float share, HealthCap cap = HealthCap.None) : DamageEquation
{
    protected override float GetValue(in EquationInput input) =>
        TargetHealthEquation.Capped(base.GetValue(input) + (input.Target?.MaxHealth ?? 0) * share, cap, input);
}

public sealed class Damage_TargetHP5Equation() : DamagePlusTargetHealthEquation(0.05f);
public sealed class Damage_TargetHP10Equation() : DamagePlusTargetHealthEquation(0.1f);
public sealed class Damage_TargetHP15Equation() : DamagePlusTargetHealthEquation(0.15f);
public sealed class Damage_TargetHP100Equation() : DamagePlusTargetHealthEquation(1);
public sealed class Damage_TargetHP5CapEquation() : DamagePlusTargetHealthEquation(0.05f, HealthCap.CasterHealth);
public sealed class Damage_TargetHP10CapEquation() : DamagePlusTargetHealthEquation(0.1f, HealthCap.CasterHealth);
public sealed class Damage_TargetHP15CapEquation() : DamagePlusTargetHealthEquation(0.15f, HealthCap.CasterHealth);
