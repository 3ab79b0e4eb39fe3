namespace MORV.Shared;

/// <summary>The default damage, modified by the caster's health or shields. 0 without a caster.</summary>
public abstract class CasterDamageEquation : DamageEquation
{
    protected sealed override float GetValue(in EquationInput input) =>
        input.Caster is { } caster ? Change(base.GetValue(input), caster) : 0;

    protected abstract float Change(float damage, CombatantInstance caster);

    protected static float Share(int part, int whole) => whole == 0 ? 0 : (float)part / whole;

    protected static float HealthLost(CombatantInstance caster) => Share(caster.MaxHealth, caster.MaxHealth) - HealthLeft(caster);

    protected static float HealthLeft(CombatantInstance caster) => Share(caster.CurrentHealth, caster.MaxHealth);
}

/// <summary>Decreases the damage as the caster loses health.</summary>
public sealed class Damage_CasterHPPercentMultEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) =>
        caster.MaxHealth == 0 ? damage : damage * HealthLeft(caster);
}

/// <summary>Increases the damage as the caster loses health, up to twice the amount.</summary>
public sealed class Damage_OnePlusCasterHPLostPercMultEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) => damage * (HealthLost(caster) + 1);
}

/// <summary>Increases the damage as the caster loses health, up to one and a half times the amount.</summary>
public sealed class Damage_OnePlusCasterHPLostPerc50CapMultEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) => Math.Min(HealthLost(caster) + 1, 1.5f) * damage;
}

/// <summary>Increases the damage with the caster's shields, up to twice the amount.</summary>
public sealed class Damage_Mult1PlusCasterShieldPercEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) =>
        damage * (Share(caster.TotalShields, caster.MaxShields) + 1);
}

/// <summary>Adds a fraction of the caster's shields to the damage.</summary>
public abstract class DamagePlusCasterShieldsEquation(float share) : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) => damage + caster.TotalShields * share;
}

public sealed class Damage_CasterShields20Equation() : DamagePlusCasterShieldsEquation(0.2f);
public sealed class Damage_CasterShields40Equation() : DamagePlusCasterShieldsEquation(0.4f);
