namespace MORV.Shared;

/// <summary>The chance of a critical hit or heal, from 0 to 1.</summary>
public sealed class CritChanceEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input)
    {
        var own = input.Action switch
        {
            DamageSkillAction damage => damage.CritChanceMod,
            HealSkillAction heal => heal.CritChanceMod,
            _ => 0,
        };
        return CombatEquations.CritChance(TargetingUtils.GetStatValue(input.Caster, input.Settings.m_critChanceStatTID),
            own + (input.Find<TalentCritModData>()?.TalentCritChanceMod ?? 0));
    }
}

/// <summary>The damage of a critical hit as a percentage of a normal one: 150 is one and a half times as much.</summary>
public sealed class CritDamageBonusEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input)
    {
        if (input.Caster?.StatsContainer is not { } stats)
            return 0;

        var bonus = stats.GetStatValue(input.Settings.m_critBonusStatTID);
        return input.Find<TalentCritModData>() is { } talents && bonus >= talents.TalentCritDamageModMinimum
            ? Math.Max(talents.TalentCritDamageModMinimum, bonus + talents.TalentCritDamageMod)
            : bonus;
    }
}

/// <summary>The chance that the target resists the caster, from 0 to 1.</summary>
public sealed class ResistChanceEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input) => CombatEquations.ResistChance(input.Settings,
        TargetingUtils.GetStatValue(input.Caster, input.Settings.m_accuracyStatTID),
        TargetingUtils.GetStatValue(input.Target, input.Settings.m_resistStatTID));
}
