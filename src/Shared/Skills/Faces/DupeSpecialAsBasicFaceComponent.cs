namespace MORV.Shared;

/// <summary>A talent by which a die that shows its special face also counts as showing its weakest basic one.</summary>
public sealed class DupeSpecialAsBasicFaceComponent : TalentBehaviorComponent, IHasTriggers
{
    public RuneTrigger? m_trigger;

    public RuneTrigger? Triggers => m_trigger;

    public override bool ExecuteTalent(TalentInstance talent, CombatantInstance? optionalPrimary,
        SkillActionInstanceInfo? optionalContext)
    {
        var roll = (optionalContext ?? talent).Participant.GetDataByType<DieRollOutcomeSet>();
        if (roll == null || m_trigger?.ShouldActivate(talent.Participant) != true || !roll.ModifyOutcome(this))
            return false;

        talent.LogUse();
        return true;
    }
}
