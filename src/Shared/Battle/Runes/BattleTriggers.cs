namespace MORV.Shared;

/// <summary>Fires when both teams are in place. For talents only.</summary>
public sealed class TeamInitCompleteTrigger : CombatantRuneTrigger;

/// <summary>Fires when the battle begins, and when a fighter dies or is revived.</summary>
public sealed class TeamCountChangeTrigger : CombatantRuneTrigger;

/// <summary>Fires when a fighter has received its skills. For talents only.</summary>
public sealed class SkillsInitializedTrigger : CombatantRuneTrigger;

/// <summary>Fires when a side's wave has entered.</summary>
public sealed class WaveStartedTrigger : CombatantRuneTrigger;

/// <summary>Fires at the start of a turn.</summary>
public sealed class TurnStartTrigger : CombatantRuneTrigger;

/// <summary>Fires at every n-th turn of a fighter. For talents only.</summary>
public sealed class TurnStartCountTrigger : CombatantRuneTrigger
{
    /// <summary>With 3, it fires at the third, sixth and ninth turn; with 0, at every turn.</summary>
    public int m_onTurnCount;

    public override bool ShouldActivate(EventParticipant participant) =>
        base.ShouldActivate(participant)
        && participant.GetDataByType<TalentTriggerSourceData>()?.Source is { Combat: { } combat } fighter
        && (m_onTurnCount == 0 || combat.GetTurnCount(fighter) % m_onTurnCount == 0);
}

/// <summary>Fires at the end of a turn. For runes only.</summary>
public sealed class TurnEndTrigger : CombatantRuneTrigger;

/// <summary>Fires after a skill or a counter-attack.</summary>
public sealed class SkillEndTrigger : CombatantRuneTrigger;

/// <summary>Fires on a critical hit. For talents only.</summary>
public sealed class OnCritTrigger : CombatantRuneTrigger;

/// <summary>Fires before initiative is drained. For talents only.</summary>
public sealed class InitiativeDamageCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Fires before a deadly hit. If a rune acts, the hit is cancelled.</summary>
public sealed class KillingBlowInterruptionTrigger : CombatantRuneTrigger;

/// <summary>Fires when a fighter has been healed.</summary>
public sealed class HealingDealtTrigger : CombatantRuneTrigger
{
    private readonly bool m_setHealingTargetAsPrimaryTarget;

    public override bool OverrideTargetWithOptional => m_setHealingTargetAsPrimaryTarget;
}
