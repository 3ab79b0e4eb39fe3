namespace MORV.Shared;

/// <summary>A trigger that concerns an augment on a fighter.</summary>
public abstract class AugmentRuneTrigger : RuneTrigger
{
    [TemplateIDField] private readonly int m_augmentDescriptorTID;

    /// <summary>The side of the augment's holder.</summary>
    private readonly CombatTeamID m_targetTeam = CombatTeamID.All;

    /// <summary>The type of the augment; 0 for any.</summary>
    public int AugmentDescriptorTID => m_augmentDescriptorTID;

    public override bool ShouldActivate(EventParticipant participant) =>
        participant.GetDataByType<AugmentInstanceEventData>()?.Augment is { TargetCombatant: { } holder, Template: var template }
        && (m_augmentDescriptorTID == 0 ? template.Descriptors.Count > 0 : template.HasDescriptor(m_augmentDescriptorTID))
        && (m_targetTeam == CombatTeamID.All || m_targetTeam == holder.CurrentTeam);
}

/// <summary>Fires when an augment has been applied to a fighter.</summary>
public sealed class AugmentApplyTrigger : AugmentRuneTrigger;

/// <summary>Fires when an augment has been applied to a fighter. What a rune does in response is undone when the augment ends.</summary>
public sealed class AugmentLifetimeTrigger : AugmentRuneTrigger;

/// <summary>Fires when an augment has executed its actions for a turn.</summary>
public sealed class AugmentExecuteTrigger : AugmentRuneTrigger;

/// <summary>Fires before an augment counts down a turn.</summary>
public sealed class AugmentTickTrigger : AugmentRuneTrigger;

/// <summary>Fires when an augment ends, unless it was removed without running its on-remove actions. For runes only.</summary>
public sealed class AugmentEndTrigger : AugmentRuneTrigger;

/// <summary>Never fires, but can be used in content files. <see cref="AugmentEndTrigger"/> reports the end of an augment.</summary>
public sealed class AugmentRemovedTrigger : AugmentRuneTrigger;
