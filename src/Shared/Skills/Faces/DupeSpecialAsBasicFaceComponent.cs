namespace MORV.Shared;

/// <summary>A talent that makes dice with their special face count as if they also showed their weakest basic face.</summary>
public sealed class DupeSpecialAsBasicFaceComponent : TalentBehaviorComponent, IHasTriggers
{
    private readonly RuneTrigger? m_trigger;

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
