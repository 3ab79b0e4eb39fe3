namespace MORV.Shared;

/// <summary>Fires when a fighter has died. Only talents can filter by who has died, and of what.</summary>
public sealed class CombatantDeathTrigger : CombatantRuneTrigger
{
    /// <summary>Who died, from the point of view of the talent's owner.</summary>
    public enum DeathSource { Any, AllyNotSelf, Self, Enemy }

    public DeathSource m_deathSource;

    /// <summary>Deaths from this source are ignored. With None, all deaths count.</summary>
    public DamageSourceType m_filterDamageSource;

    public override bool ShouldActivate(EventParticipant participant)
    {
        if (!base.ShouldActivate(participant))
            return false;
        if (participant.GetDataByType<TalentTriggerSourceData>()?.Source is not { } fallen)
            return true;
        if (participant.GetDataByType<CombatTargetData>()?.Caster is not { } owner)
            return false;
        if (m_filterDamageSource != DamageSourceType.None && m_filterDamageSource == fallen.LastDamageSourceType)
            return false;

        return m_deathSource switch
        {
            DeathSource.Enemy => fallen.CurrentTeam != owner.CurrentTeam,
            DeathSource.Self => fallen == owner,
            DeathSource.AllyNotSelf => fallen != owner && fallen.CurrentTeam == owner.CurrentTeam,
            _ => true,
        };
    }
}
