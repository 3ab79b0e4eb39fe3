namespace MORV.Shared;

/// <summary>Counts initiative as already drained from each target, so that less can be taken from it this turn.</summary>
public sealed class AddDrainedInitiativeSkillAction : InitiativeSkillAction
{
    public const string ADD_PERC_GDS_NAME = "param2";

    [DataSheetField(ADD_PERC_GDS_NAME)] public List<float> m_addPercList = [];

    public float GetAddPercent(ProgressionSaveData? progress) => m_addPercList.AtLevel(progress);

    protected override float GetShare(ProgressionSaveData? progress) => GetAddPercent(progress);

    protected override int Whole(CombatSettings settings) => settings.m_maxInitiativeDrainPerTurn;

    protected override void Move(SkillActionInstanceInfo context, CombatantInstance? caster, CombatantInstance target, int amount) =>
        context.ApplyDrainedInitiative(caster, target, amount);
}
