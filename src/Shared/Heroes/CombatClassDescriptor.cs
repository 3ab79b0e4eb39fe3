namespace MORV.Shared;

/// <summary>A class of heroes, with its gear slots and the shards that can be used for any of its heroes.</summary>
[CreateETLObjectType("combatclassdescriptor")]
public sealed class CombatClassDescriptor : DescriptorTemplate
{
    [ReorderableListField] private readonly List<GearSlotInfo> m_slotInfos = [];
    public string m_combatClassCurrency = "";

    /// <summary>Whether computer-controlled players place heroes of this class in front.</summary>
    public bool m_standsInFront;

    public IReadOnlyList<GearSlotInfo> SlotInfos => m_slotInfos;
}
