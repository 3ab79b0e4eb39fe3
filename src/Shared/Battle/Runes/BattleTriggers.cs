namespace MORV.Shared;

/// <summary>Both sides stand. Talents only.</summary>
public sealed class TeamInitCompleteTrigger : CombatantRuneTrigger;

/// <summary>The battle has begun, or somebody has fallen or got up.</summary>
public sealed class TeamCountChangeTrigger : CombatantRuneTrigger;

/// <summary>A fighter has got its skills. Talents only.</summary>
public sealed class SkillsInitializedTrigger : CombatantRuneTrigger;

/// <summary>A side's wave has arrived.</summary>
public sealed class WaveStartedTrigger : CombatantRuneTrigger;

/// <summary>A turn begins.</summary>
public sealed class TurnStartTrigger : CombatantRuneTrigger;

/// <summary>Every so many turns of a fighter. Talents only.</summary>
public sealed class TurnStartCountTrigger : CombatantRuneTrigger
{
    /// <summary>3 is its third, sixth, ninth turn; 0 is every turn.</summary>
    public int m_onTurnCount;

    public override bool ShouldActivate(EventParticipant participant) =>
        base.ShouldActivate(participant)
        && participant.GetDataByType<TalentTriggerSourceData>()?.Source is { Combat: { } combat } fighter
        && (m_onTurnCount == 0 || combat.GetTurnCount(fighter) % m_onTurnCount == 0);
}

/// <summary>A turn ends. Runes only.</summary>
public sealed class TurnEndTrigger : CombatantRuneTrigger;

/// <summary>A skill or a counter-attack has been played.</summary>
public sealed class SkillEndTrigger : CombatantRuneTrigger;

/// <summary>A fighter that can't die has been beaten down, by whatever it was. Talents only.</summary>
public sealed class ImmortalFallTrigger : CombatantRuneTrigger;

/// <summary>A hit or a healing has turned out critical. Talents only.</summary>
public sealed class OnCritTrigger : CombatantRuneTrigger;

/// <summary>Initiative is about to be drained. Talents only.</summary>
public sealed class InitiativeDamageCalculatedTrigger : CombatantRuneTrigger;

/// <summary>A hit would kill. If a rune acts on it, the hit never lands.</summary>
public sealed class KillingBlowInterruptionTrigger : CombatantRuneTrigger;

/// <summary>Somebody has been healed.</summary>
public sealed class HealingDealtTrigger : CombatantRuneTrigger
{
    public bool m_setHealingTargetAsPrimaryTarget;

    public override bool OverrideTargetWithOptional => m_setHealingTargetAsPrimaryTarget;
}
