namespace MORV.Shared;

/// <summary>The default damage, increased by a fixed fraction for each counted augment.</summary>
public abstract class DamagePerEffectEquation(CountedEffects effects, float step, int atMost = int.MaxValue) : DamageEquation
{
    protected override float GetValue(in EquationInput input) =>
        base.GetValue(input) * (1 + Math.Min(input.Count(effects), atMost) * step);
}

public sealed class Damage_BuffsMultiEquation() : DamagePerEffectEquation(CountedEffects.Buffs, 1);
public sealed class Damage_BuffsMulti5PercEquation() : DamagePerEffectEquation(CountedEffects.Buffs, 0.05f);
public sealed class Damage_BuffsMulti10PercEquation() : DamagePerEffectEquation(CountedEffects.Buffs, 0.1f);
public sealed class Damage_BuffsMulti15PercEquation() : DamagePerEffectEquation(CountedEffects.Buffs, 0.15f);
public sealed class Damage_BuffsMulti40PercEquation() : DamagePerEffectEquation(CountedEffects.Buffs, 0.4f);
public sealed class Damage_DebuffsMultiEquation() : DamagePerEffectEquation(CountedEffects.Debuffs, 1);
public sealed class Damage_TargetPoisonMultiEquation() : DamagePerEffectEquation(CountedEffects.Poisons, 1);
public sealed class Damage_TargetBombsMultiEquation() : DamagePerEffectEquation(CountedEffects.Bombs, 1);
public sealed class Damage_BuffsRemovedMultiEquation() : DamagePerEffectEquation(CountedEffects.RemovedBuffs, 1);
public sealed class Damage_DebuffsRemovedMultiEquation() : DamagePerEffectEquation(CountedEffects.RemovedDebuffs, 1);
public sealed class Damage_DebuffsRemovedMulti75PercEquation() : DamagePerEffectEquation(CountedEffects.RemovedDebuffs, 0.75f);

/// <summary>
/// The default damage, plus 40% of it for each counted augment. This is a sum, and therefore rounds differently from the product above.
/// </summary>
public abstract class DamagePlusPerEffectEquation(CountedEffects effects) : DamageEquation
{
    protected override float GetValue(in EquationInput input)
    {
        var damage = base.GetValue(input);
        return damage + damage * 0.4f * input.Count(effects);
    }
}

public sealed class Damage_DebuffsMulti40PercEquation() : DamagePlusPerEffectEquation(CountedEffects.Debuffs);
public sealed class Damage_BuffsRemovedMulti40PercEquation() : DamagePlusPerEffectEquation(CountedEffects.RemovedBuffs);
public sealed class Damage_DebuffsRemovedMulti40PercEquation() : DamagePlusPerEffectEquation(CountedEffects.RemovedDebuffs);

/// <summary>The default healing, increased by a fixed fraction for each counted augment.</summary>
public abstract class HealPerEffectEquation(CountedEffects effects, float step) : HealEquation
{
    protected override float GetValue(in EquationInput input) => base.GetValue(input) * (1 + input.Count(effects) * step);
}

public sealed class Heal_BuffsMultiEquation() : HealPerEffectEquation(CountedEffects.Buffs, 1);
public sealed class Heal_DebuffsMultiEquation() : HealPerEffectEquation(CountedEffects.Debuffs, 1);
public sealed class Heal_BuffsRemovedMultiEquation() : HealPerEffectEquation(CountedEffects.RemovedBuffs, 1);
public sealed class Heal_DebuffsRemovedMultiEquation() : HealPerEffectEquation(CountedEffects.RemovedDebuffs, 1);
public sealed class Heal_DebuffsRemovedMultHeal_DebuffsRemovedMulti120PercEquationiEquation()
    : HealPerEffectEquation(CountedEffects.RemovedDebuffs, 1.2f);

/// <summary>A fraction of the target's full health for each beneficial augment on the caster.</summary>
public abstract class TargetHealthPerCasterBuffEquation(float share) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) =>
        CombatEquations.CasterBuffCountScaledDamage(input.Session, input.Caster, input.Target, share);
}

public sealed class TargetMaxHP01ScaledByCasterBuffCountEquation() : TargetHealthPerCasterBuffEquation(0.01f);
public sealed class TargetMaxHP025ScaledByCasterBuffCountEquation() : TargetHealthPerCasterBuffEquation(0.025f);
public sealed class TargetMaxHP05ScaledByCasterBuffCountEquation() : TargetHealthPerCasterBuffEquation(0.05f);

public sealed class Damage_BuffsMulti40PercClamp5Equation() : DamagePerEffectEquation(CountedEffects.Buffs, 0.4f, MAX_AUGMENT_COUNT)
{
    public const int MAX_AUGMENT_COUNT = 5;
}

public sealed class Damage_BuffsMultiClamp5Equation() : DamagePerEffectEquation(CountedEffects.Buffs, 1, MAX_AUGMENT_COUNT)
{
    public const int MAX_AUGMENT_COUNT = 5;
}

public sealed class Damage_MinusBuffsMulti5PercClamp8Equation() : DamagePerEffectEquation(CountedEffects.Buffs, -0.05f, MAX_AUGMENT_COUNT)
{
    public const int MAX_AUGMENT_COUNT = 8;
}
