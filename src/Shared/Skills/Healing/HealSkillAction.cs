namespace MORV.Shared;

/// <summary>Heals each target. For the basic face of a die, the rolled value is added.</summary>
public sealed class HealSkillAction : ScaledSkillAction
{
    public const string CRIT_CHANCE_MULT_GDS_NAME = "param3";
    public const string EQUATION_GDS_NAME = "param6";

    [DataSheetField(CRIT_CHANCE_MULT_GDS_NAME)] private readonly float m_critChanceMod;
    [DataSheetField(EQUATION_GDS_NAME)] private readonly SkillEquationComponent? m_overrideEquation;

    /// <summary>The factor for the caster's critical chance. If it is 0, heals are never critical.</summary>
    public float CritChanceMod => m_critChanceMod;

    public SkillEquationComponent? GetHealEquation(GameSession session) =>
        m_overrideEquation ?? session.CombatSettings.m_defaultHealEquation;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var caster = context.Caster;
        using var scope = AddEventData(context);
        foreach (var target in Targets(context))
        {
            if (!Resists(context, caster, target))
                Heal(context, caster, target);
        }
    }

    public override float GetSkillSelectionPriorityModifier(GameSession session, CombatTargetData targets, CombatInstance? battle)
    {
        var settings = session.CombatSettings;
        using var patients = new TargetEnumerable(targets, ActionTarget).Gather();
        if (battle is { Verbose: true })
            LogHealth(battle, patients.Items);

        foreach (var patient in patients.Items)
        {
            if (patient.HealthPercentage >= settings.m_healSkillThreshhold)
                continue;
            if (battle is { Verbose: true })
            {
                battle.LogCombatStatus($"   heal target found {patient.DebugName} at health {patient.HealthPercentage} "
                    + $"which is < {settings.m_healSkillThreshhold}");
            }
            return settings.m_healSkillPriority;
        }
        return settings.m_healSkillPenalty;
    }

    public override float GetTargetingPriorityModifier(GameSession session, CombatantInstance? candidate) =>
        candidate == null ? 0 : CombatEquations.Round(candidate.HealthPercentage * 100);

    public override void FillExecuteArgsDict(SkillActionInstanceInfo context, SkillTextArgs args)
    {
        if (EvaluateForDescription(context, GetHealEquation(context.Session)) is { } amount)
            args.Add(EXECUTE_AMT, CombatEquations.Round(amount));
    }

    private void Heal(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target)
    {
        var talented = context.Combat.ActivateTalentTrigger<CritBonusDamageCalculatedTrigger>(target, context);
        var critBonus = TargetingUtils.GetStatValue(caster, context.Settings.m_critBonusStatTID);
        var critical = CriticalRoll.IsCritical(this, context, target, talented || m_critChanceMod > 0);

        var heal = GetHealEquation(context.Session).Evaluate(this, context, target);
        if (critical)
            heal = CombatEquations.Round(CombatEquations.CritDamageModifier(heal, critBonus));
        var amount = CombatEquations.Round(heal * ((target.StatsContainer?.Healing ?? 0) + 1)) + context.ActiveFaceValue;

        context.ApplyHeal(caster, target, amount, critical, context.SourceIconTID);
        context.Participant.RemoveDataByType<TalentCritModData>();
    }

    private static void LogHealth(CombatInstance battle, List<CombatantInstance> patients)
    {
        foreach (var (index, patient) in patients.Index())
        {
            battle.LogCombatStatus($"   [{index}]{patient.CurrentTeam} {patient.PositionIndex} at health "
                + $"{patient.CurrentHealth} / {Math.Max(1, patient.MaxHealth)} = {patient.HealthPercentage}");
        }
    }
}
