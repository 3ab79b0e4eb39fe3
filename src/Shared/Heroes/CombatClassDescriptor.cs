namespace MORV.Shared;

/// <summary>A calling of heroes: the gear that they wear and the shards that serve them all.</summary>
[CreateETLObjectType("combatclassdescriptor")]
public sealed class CombatClassDescriptor : DescriptorTemplate
{
    [ReorderableListField] public List<GearSlotInfo> m_slotInfos = [];
    public string m_combatClassCurrency = "";

    /// <summary>A hero who joins looks for a place in the front line; those of other callings begin at the back.</summary>
    public bool m_standsInFront;

    public IReadOnlyList<GearSlotInfo> SlotInfos => m_slotInfos;
}
