namespace MORV.Shared;

/// <summary>Asks how many augments of a type the targets carry.</summary>
public abstract class AugmentDescriptorRequirement : Requirement
{
    [TemplateIDField(Required = true)] public int m_descriptorTID;
    [EnumFlag] public CombatTargetSelectionFlags m_targets;

    public override bool ValidateRequirement(EventParticipant participant) =>
        m_targets != CombatTargetSelectionFlags.None && participant.GetDataByType<CombatTargetData>() is not null;

    /// <summary>How many targets carry at least so many, and how many targets there are.</summary>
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

/// <summary>One target, or every target, carries such an augment.</summary>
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

/// <summary>Some target carries a stack of them.</summary>
public sealed class HasStackedAugmentWithDescriptorRequirement : AugmentDescriptorRequirement
{
    public int m_minStackSize = 1;

    public override bool TestRequirement(EventParticipant participant) => CountCarriers(participant, m_minStackSize).Carriers > 0;
}
