namespace MORV.Shared;

/// <summary>Takes initiative from each target and gives the caster exactly what they lost.</summary>
public class InitiativeStealSkillAction : InitiativeSkillAction
{
    public const string STEAL_PERC_GDS_NAME = "param2";

    [DataSheetField(STEAL_PERC_GDS_NAME)] public List<float> m_initStealPercList = [];

    public float GetInitDrainPerc(ProgressionSaveData? progress) => m_initStealPercList.AtLevel(progress);

    protected override float GetShare(ProgressionSaveData? progress) => GetInitDrainPerc(progress);

    protected override void Move(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, int amount)
    {
        var taken = context.RemoveInitiative(caster, target, context.GetDamageSource(caster, target), amount);
        context.ApplyInitiative(caster, caster, taken);
    }
}

/// <summary>For a die's special face: the more dice show it, the harder it is to resist.</summary>
public sealed class DiceFaceBoostedInitiativeStealSkillAction : InitiativeStealSkillAction
{
    public override float GetCasterAccuracyBoost(SkillActionInstanceInfo context, CombatantInstance caster,
        CombatantInstance target) => context.GetDiceFaceAccuracyBoost(caster, this);
}
