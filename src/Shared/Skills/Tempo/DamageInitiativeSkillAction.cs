namespace MORV.Shared;

/// <summary>Takes initiative from each target.</summary>
public class DamageInitiativeSkillAction : InitiativeSkillAction
{
    public const string DAMAGE_PERC_GDS_NAME = "param2";

    [DataSheetField(DAMAGE_PERC_GDS_NAME)] public List<float> m_initDamagePercList = [];

    public float GetInitDamagePerc(ProgressionSaveData? progress) => m_initDamagePercList.AtLevel(progress);

    protected override float GetShare(ProgressionSaveData? progress) => GetInitDamagePerc(progress);

    protected override void Move(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, int amount)
    {
        var drain = new InitiativeDamageData(caster, target, context.GetDamageSource(caster, target), amount);
        using var scope = new EventDataScope(context.Participant, drain);
        context.Combat.ActivateTalentTrigger<InitiativeDamageCalculatedTrigger>(target, context);
        context.RemoveInitiative(caster, target, drain.DamageSource, drain.BaseDamage);
    }
}

/// <summary>For a die's special face: the more dice show it, the harder it is to resist.</summary>
public sealed class DiceFaceBoostedDamageInitiativeSkillAction : DamageInitiativeSkillAction
{
    public override float GetCasterAccuracyBoost(SkillActionInstanceInfo context, CombatantInstance caster,
        CombatantInstance target) => context.GetDiceFaceAccuracyBoost(caster, this);
}
