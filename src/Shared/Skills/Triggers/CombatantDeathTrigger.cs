namespace MORV.Shared;

/// <summary>A fighter has fallen. A talent can ask who and of what; a rune hears of every death.</summary>
public sealed class CombatantDeathTrigger : CombatantRuneTrigger
{
    /// <summary>Who fell, as the talent's owner sees it.</summary>
    public enum DeathSource { Any, AllyNotSelf, Self, Enemy }

    public DeathSource m_deathSource;

    /// <summary>Deaths by this source do NOT count; None leaves none out.</summary>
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
