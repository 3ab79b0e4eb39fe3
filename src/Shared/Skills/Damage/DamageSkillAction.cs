namespace MORV.Shared;

/// <summary>Hits each target. The order of random numbers and triggers must not change, otherwise recorded battles can't be replayed.</summary>
public sealed class DamageSkillAction : ScaledSkillAction
{
    public const string CRIT_CHANCE_MULT_GDS_NAME = "param3";
    public const string IGNORE_DEFENSE_PERC_GDS_NAME = "param4";
    public const string BYPASS_SHIELD_PERC_GDS_NAME = "param5";
    public const string OVERRIDE_DAMAGE_EQUATION_GDS_NAME = "param6";
    public const string BOOST_AMOUNT_GDS_NAME = "param7";

    [DataSheetField(CRIT_CHANCE_MULT_GDS_NAME)] private readonly float m_critChanceMod;
    [DataSheetField(OVERRIDE_DAMAGE_EQUATION_GDS_NAME)] private readonly SkillEquationComponent? m_overrideDamageEquation;
    [DataSheetField(IGNORE_DEFENSE_PERC_GDS_NAME)] private readonly float m_ignoreDefensePerc;
    [DataSheetField(BYPASS_SHIELD_PERC_GDS_NAME)] private readonly float m_bypassShieldsPerc;

    /// <summary>The additional damage to shields as a fraction: 1 doubles it.</summary>
    [DataSheetField(BOOST_AMOUNT_GDS_NAME)] private readonly float m_boostAmount;

    /// <summary>The factor for the caster's critical chance. If it is 0, hits are never critical.</summary>
    public float CritChanceMod => m_critChanceMod;

    public float IgnoreDefensePerc => m_ignoreDefensePerc;

    public SkillEquationComponent? GetDamageEquation(GameSession session) =>
        m_overrideDamageEquation ?? session.CombatSettings.m_defaultDamageEquation;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var caster = context.Caster;
        using var scope = AddEventData(context);
        var isNamed = false;
        foreach (var target in Targets(context))
        {
            if (Resists(context, caster, target))
                continue;
            if (!isNamed)
                context.EmitBlowFloatText();
            isNamed = true;
            Hit(context, caster, target);
        }
    }

    public override SkillInstanceEventData CreateEventData() => new(StatTID, m_ignoreDefensePerc, 0, 0);

    public override float GetTargetingPriorityModifier(GameSession session, CombatantInstance? candidate) => candidate switch
    {
        null => 0,
        { HealthPercentage: >= 0.5f } => session.CombatSettings.m_above50DamageTargetPriority,
        _ => session.CombatSettings.m_below50DamageTargetPriority,
    };

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.Add(CRIT_CHANCE_MULT_GDS_NAME, m_critChanceMod);
        args.AddPercent(IGNORE_DEFENSE_PERC_GDS_NAME, m_ignoreDefensePerc);
        args.AddPercent(BYPASS_SHIELD_PERC_GDS_NAME, m_bypassShieldsPerc);
        args.Add(BOOST_AMOUNT_GDS_NAME, m_boostAmount);
    }

    public override void FillExecuteArgsDict(SkillActionInstanceInfo context, SkillTextArgs args) =>
        args.Add(EXECUTE_AMT, EvaluateForDescription(context, GetDamageEquation(context.Session)));

    private void Hit(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target)
    {
        var participant = context.Participant;
        var source = context.GetDamageSource(caster, target);
        var hit = SingleHitDamageData.Begin(context, caster, target, m_bypassShieldsPerc, source);
        participant.AddData(hit);

        if (target.TryDodge(source))
            context.Dodged(caster, target);
        else
            Land(context, caster, target, hit);

        // This is necessary even if the target has dodged, otherwise code that looks for the next hit would find this one.
        participant.RemoveData(hit);
        context.Combat.HitPool.Push(hit);
    }

    private void Land(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, SingleHitDamageData hit)
    {
        var battle = context.Combat;
        var participant = context.Participant;
        var source = hit.DamageSource;

        var talented = battle.ActivateTalentTrigger<CritBonusDamageCalculatedTrigger>(target, context);
        var critBonus = context.Settings.m_defaultCritDamageBonusEquation.Evaluate(this, context, target);
        var critical = CriticalRoll.IsCritical(this, context, target, talented || m_critChanceMod > 0);

        battle.ActivateTalentTrigger<DamageBeingCalculatedTrigger>(target, context);
        var plain = GetDamageEquation(context.Session).Evaluate(this, context, target);
        var damage = Logged(battle, "   dam_base:", CombatEquations.Round(plain));
        if (critical)
            damage = Logged(battle, "   dam+crit:", CombatEquations.Round(CombatEquations.CritDamageModifier(damage, critBonus)));
        damage = Logged(battle, "   dam+face:", damage + context.ActiveFaceValue);
        hit.Reinitialize(critical, ShieldBoost(participant, source), damage);

        context.Raise<DamageCalculatedTrigger>(target);
        if (critical)
            battle.ActivateTalentTrigger<OnCritTrigger>(target, context);
        if (battle.InitInfo.Owner is { ShouldUseSuddenDeathRules: true }
            && context.Settings.m_suddenDeathDamageSources.ContainsSelector(source))
        {
            hit.MultiplyDamage(battle.SuddenDeathMultiplier);
        }

        context.ApplyDamage(caster, target, hit);

        participant.RemoveDataByType<TalentCritModData>();
        participant.RemoveDataByType<TalentIgnoreDefData>();
    }

    private float ShieldBoost(EventParticipant participant, DamageSourceType source) =>
        participant.GetDataByType<TalentBoostShieldDamageData>() is { } talents && talents.AffectedSources.Contains(source)
            ? m_boostAmount + talents.ShieldDamageBoostPerc
            : m_boostAmount;

    private static int Logged(CombatInstance battle, string stage, int damage)
    {
        battle.Log?.Invoke(stage + damage);
        return damage;
    }
}
