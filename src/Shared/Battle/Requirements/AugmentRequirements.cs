namespace MORV.Shared;

/// <summary>A requirement about the number of augments of a type that the targets have.</summary>
public abstract class AugmentDescriptorRequirement : Requirement
{
    [TemplateIDField(Required = true)] public int m_descriptorTID;
    [EnumFlag] public CombatTargetSelectionFlags m_targets;

    public override bool ValidateRequirement(EventParticipant participant) =>
        m_targets != CombatTargetSelectionFlags.None && participant.GetDataByType<CombatTargetData>() is not null;

    /// <summary>Returns how many targets have at least this many such augments, and how many targets there are.</summary>
    protected (int Carriers, int Targets) CountCarriers(EventParticipant participant, int atLeast)
    {
        if (participant.GetDataByType<CombatTargetData>()?.Gather(m_targets) is not { } fighters)
            return (0, 0);
        var carriers = 0;
        foreach (var fighter in fighters)
        {
            if (fighter.CountAugmentsOfType(m_descriptorTID) >= atLeast)
                carriers++;
        }
        return (carriers, fighters.Count);
    }
}

/// <summary>Passes if any target, or every target, has such an augment.</summary>
public sealed class HasAugmentWithDescriptorRequirement : AugmentDescriptorRequirement
{
    public enum MatchWith { Any, All }

    public MatchWith m_checkAgainst;

    public override bool TestRequirement(EventParticipant participant)
    {
        var (carriers, targets) = CountCarriers(participant, 1);
        return m_checkAgainst == MatchWith.All ? carriers == targets : carriers > 0;
    }
}

/// <summary>Passes if any target has at least a certain number of such augments.</summary>
public sealed class HasStackedAugmentWithDescriptorRequirement : AugmentDescriptorRequirement
{
    public int m_minStackSize = 1;

    public override bool TestRequirement(EventParticipant participant) => CountCarriers(participant, m_minStackSize).Carriers > 0;
}
