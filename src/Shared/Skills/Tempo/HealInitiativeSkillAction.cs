namespace MORV.Shared;

/// <summary>Gives each target initiative.</summary>
public sealed class HealInitiativeSkillAction : InitiativeSkillAction
{
    public const string HEAL_PERC_GDS_NAME = "param2";

    [DataSheetField(HEAL_PERC_GDS_NAME)] public List<float> m_healPercList = [];

    public float GetHealPercent(ProgressionSaveData? progress) => m_healPercList.AtLevel(progress);

    protected override float GetShare(ProgressionSaveData? progress) => GetHealPercent(progress);

    protected override void Move(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, int amount) =>
        context.ApplyInitiative(caster, target, amount);
}
