namespace MORV.Shared;

/// <summary>A moment in the life of an effect that runes and talents can react to.</summary>
public abstract class AugmentRuneTrigger : RuneTrigger
{
    [TemplateIDField] private readonly int m_augmentDescriptorTID;

    /// <summary>The side of the effect's holder.</summary>
    private readonly CombatTeamID m_targetTeam = CombatTeamID.All;

    /// <summary>0 means an effect of any kind.</summary>
    public int AugmentDescriptorTID => m_augmentDescriptorTID;

    public override bool ShouldActivate(EventParticipant participant) =>
        participant.GetDataByType<AugmentInstanceEventData>()?.Augment is { TargetCombatant: { } holder, Template: var template }
        && (m_augmentDescriptorTID == 0 ? template.Descriptors.Count > 0 : template.HasDescriptor(m_augmentDescriptorTID))
        && (m_targetTeam == CombatTeamID.All || m_targetTeam == holder.CurrentTeam);
}

/// <summary>An effect has been put on a fighter.</summary>
public sealed class AugmentApplyTrigger : AugmentRuneTrigger;

/// <summary>As an effect arrives; what a rune does here is undone when the effect runs out.</summary>
public sealed class AugmentLifetimeTrigger : AugmentRuneTrigger;

/// <summary>An effect has done what it does each turn.</summary>
public sealed class AugmentExecuteTrigger : AugmentRuneTrigger;

/// <summary>An effect is about to count down a turn.</summary>
public sealed class AugmentTickTrigger : AugmentRuneTrigger;

/// <summary>An effect has run out. For runes only.</summary>
public sealed class AugmentEndTrigger : AugmentRuneTrigger;

/// <summary>Files may name it, but no battle raises it: <see cref="AugmentEndTrigger"/> is the one that tells of an end.</summary>
public sealed class AugmentRemovedTrigger : AugmentRuneTrigger;
