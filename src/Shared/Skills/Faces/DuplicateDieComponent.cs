namespace MORV.Shared;

/// <summary>A talent that adds a copy of one of a skill's dice.</summary>
public sealed class DuplicateDieComponent : TalentBehaviorComponent, IHasTriggers
{
    private readonly RuneTrigger? m_trigger;
    public int m_skillIndex;
    public int m_diceIndex;
    public bool m_applyToOwnerOnly = true;

    public RuneTrigger? Triggers => m_trigger;

    public override bool ExecuteTalent(TalentInstance talent, CombatantInstance? optionalPrimary,
        SkillActionInstanceInfo? optionalContext)
    {
        if (optionalPrimary == null || (m_applyToOwnerOnly && optionalPrimary != talent.Owner)
            || m_trigger?.ShouldActivate(talent.Participant) != true
            || optionalPrimary.ActivatableSkills.ElementAtOrDefault(m_skillIndex)?.Dice?.DuplicateDie(m_diceIndex, talent) != true)
        {
            return false;
        }

        talent.LogUse();
        return true;
    }
}
