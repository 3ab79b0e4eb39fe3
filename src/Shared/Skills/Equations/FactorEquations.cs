namespace MORV.Shared;

/// <summary>A factor: 5% more for each bad effect on the target; 0 without a target.</summary>
public sealed class PerDebuff05PercEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) =>
        input.Target == null ? 0 : 1 + input.Count(CountedEffects.Debuffs) * 0.05f;
}

/// <summary>A factor: some percent less for each of up to five good effects on the target.</summary>
public abstract class MinusPerTargetBuffEquation(int percent) : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => Math.Min(input.Count(CountedEffects.Buffs), 5) * -percent / 100f + 1;
}

public sealed class MinusTargetBuffCountTimes3Max15PercEquation() : MinusPerTargetBuffEquation(3);
public sealed class MinusTargetBuffCountTimes5Max25PercEquation() : MinusPerTargetBuffEquation(5);
public sealed class MinusTargetBuffCountTimes5Max40PercEquation() : MinusPerTargetBuffEquation(8);

/// <summary>A factor: 0.9 where the caster's element is weak against the target's.</summary>
public sealed class TargetStrongToCaster90PercEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => input is { Caster: { } caster, Target: { } target }
        && TargetingUtils.IsElementWeakToCombatant(input.Session, caster, target) ? 0.9f : 1;
}

/// <summary>A factor: 1.1 where the target's element is weak against the caster's.</summary>
public sealed class TargetWeakToCaster110PercEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => input is { Caster: { } caster, Target: { } target }
        && TargetingUtils.IsElementWeakToCombatant(input.Session, target, caster) ? 1.1f : 1;
}
