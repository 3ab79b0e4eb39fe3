namespace MORV.Shared;

/// <summary>A factor that increases by 5% for each harmful augment on the target. 0 without a target.</summary>
public sealed class PerDebuff05PercEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) =>
        input.Target == null ? 0 : 1 + input.Count(CountedEffects.Debuffs) * 0.05f;
}

/// <summary>A factor that decreases by a percentage for each beneficial augment on the target, up to five of them.</summary>
public abstract class MinusPerTargetBuffEquation(int percent) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => Math.Min(input.Count(CountedEffects.Buffs), 5) * -percent / 100f + 1;
}

public sealed class MinusTargetBuffCountTimes3Max15PercEquation() : MinusPerTargetBuffEquation(3);
public sealed class MinusTargetBuffCountTimes5Max25PercEquation() : MinusPerTargetBuffEquation(5);
public sealed class MinusTargetBuffCountTimes5Max40PercEquation() : MinusPerTargetBuffEquation(8);

/// <summary>A factor of 0.9 if the caster's element is weak against the target's.</summary>
public sealed class TargetStrongToCaster90PercEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => input is { Caster: { } caster, Target: { } target }
        && TargetingUtils.IsElementWeakToCombatant(input.Session, caster, target) ? 0.9f : 1;
}

/// <summary>A factor of 1.1 if the target's element is weak against the caster's.</summary>
public sealed class TargetWeakToCaster110PercEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => input is { Caster: { } caster, Target: { } target }
        && TargetingUtils.IsElementWeakToCombatant(input.Session, target, caster) ? 1.1f : 1;
}
