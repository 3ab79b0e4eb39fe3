namespace MORV.Shared;

/// <summary>The number of targets.</summary>
public sealed class PerTargetEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => input.Find<CombatTargetData>()?.TotalTargetCount ?? 0;
}

/// <summary>The number of primary and secondary targets who are dead.</summary>
public sealed class PerTargetKilledEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input)
    {
        const CombatTargetSelectionFlags groups =
            CombatTargetSelectionFlags.PrimaryTargets | CombatTargetSelectionFlags.SecondaryTargets;

        var fallen = 0;
        foreach (var target in new TargetEnumerable(input.Find<CombatTargetData>(), groups))
            fallen += target.IsAlive ? 0 : 1;
        return fallen;
    }
}

/// <summary>A quarter of the healing that the target has received from this use.</summary>
public sealed class PercTotalHealing_25 : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) =>
        (input.Find<SkillDamageRecord>()?.GetHealingAmountForCombatant(input.Target) ?? 0) * 0.25f;
}

/// <summary>The surplus damage of killing blows during this use.</summary>
public sealed class SurplusDamageEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => input.Find<SkillDamageRecord>()?.SurplusDamage ?? 0;
}

/// <summary>The healing during this use that exceeded full health.</summary>
public sealed class SurplusHealingEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => input.Find<SkillDamageRecord>()?.SurplusHealing ?? 0;
}

/// <summary>The healing during this use that exceeded full health, divided by the number of the action's targets.</summary>
public sealed class SurplusHealingDivTargetCountEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) =>
        input.Find<SkillDamageRecord>() is { } record && input.Find<CombatTargetData>() is { TargetedCount: > 0 } targets
            ? CombatEquations.Round((float)record.SurplusHealing / targets.TargetedCount)
            : 0;
}
