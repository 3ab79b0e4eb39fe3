namespace MORV.Shared;

/// <summary>Gives each target initiative.</summary>
public sealed class HealInitiativeSkillAction : InitiativeSkillAction
{
    public const string HEAL_PERC_GDS_NAME = "param2";

    [DataSheetField(HEAL_PERC_GDS_NAME)] public List<float> m_healPercList = [];

    protected override List<float> Shares => m_healPercList;

    protected override void Move(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, int amount) =>
        context.ApplyInitiative(caster, target, amount);
}
