namespace MORV.Shared;

/// <summary>Responds to the hit of a fighter by hitting the attacker. Damage from augments, dice and other reflections isn't reflected.</summary>
public sealed class ReflectDamageSkillAction : SkillAction
{
    public const string EQUATION_GDS_NAME = "param1";
    public const string BYPASS_SHIELD_PERC_GDS_NAME = "param2";

    /// <summary>Evaluated with the fighter who was hit as the caster, and the attacker as the target.</summary>
    [DataSheetField(EQUATION_GDS_NAME)] public SkillEquationComponent? m_equation;

    [DataSheetField(BYPASS_SHIELD_PERC_GDS_NAME)] public float m_bypassShieldsPerc;

    protected override bool NeedsTargets => false;

    public override void Execute(SkillActionInstanceInfo context)
    {
        var participant = context.Participant;
        if (participant.GetDataByType<SingleHitDamageData>() is not { DamageSource: DamageSourceType.Combatant } blow)
            return;

        var amount = CombatEquations.Round(
            m_equation?.GetValue(context.Session, this, blow.Target, blow.Caster, context, context.Progress) ?? 0);
        var answer = new SingleHitDamageData(
            blow.Target, blow.Caster, false, m_bypassShieldsPerc, 0, blow.DamageSourceIconTID, DamageSourceType.Reflect, amount);

        participant.RemoveData(blow);
        using (new EventDataScope(participant, answer))
            context.ApplyDamage(answer.Caster, answer.Target, answer);
        participant.AddData(blow);
    }
}
