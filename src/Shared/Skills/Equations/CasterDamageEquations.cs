namespace MORV.Shared;

/// <summary>The usual damage, changed by how the caster stands; 0 without one.</summary>
public abstract class CasterDamageEquation : DamageEquation
{
    protected sealed override float GetValue(in EquationInput input) =>
        input.Caster is { } caster ? Change(base.GetValue(input), caster) : 0;

    protected abstract float Change(float damage, CombatantInstance caster);

    protected static float Share(int part, int whole) => whole == 0 ? 0 : (float)part / whole;

    protected static float HealthLost(CombatantInstance caster) => Share(caster.MaxHealth, caster.MaxHealth) - HealthLeft(caster);

    protected static float HealthLeft(CombatantInstance caster) => Share(caster.CurrentHealth, caster.MaxHealth);
}

/// <summary>Weaker as the caster's health falls.</summary>
public sealed class Damage_CasterHPPercentMultEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) =>
        caster.MaxHealth == 0 ? damage : damage * HealthLeft(caster);
}

/// <summary>Up to twice as much as the caster's health falls.</summary>
public sealed class Damage_OnePlusCasterHPLostPercMultEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) => damage * (HealthLost(caster) + 1);
}

/// <summary>Up to half as much again as the caster's health falls.</summary>
public sealed class Damage_OnePlusCasterHPLostPerc50CapMultEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) => Math.Min(HealthLost(caster) + 1, 1.5f) * damage;
}

/// <summary>Up to twice as much as the caster's shields fill.</summary>
public sealed class Damage_Mult1PlusCasterShieldPercEquation : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) =>
        damage * (Share(caster.TotalShields, caster.MaxShields) + 1);
}

/// <summary>A share of the caster's shields on top.</summary>
public abstract class DamagePlusCasterShieldsEquation(float share) : CasterDamageEquation
{
    protected override float Change(float damage, CombatantInstance caster) => damage + caster.TotalShields * share;
}

public sealed class Damage_CasterShields20Equation() : DamagePlusCasterShieldsEquation(0.2f);
public sealed class Damage_CasterShields40Equation() : DamagePlusCasterShieldsEquation(0.4f);
