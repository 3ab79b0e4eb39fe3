namespace MORV.Shared;

/// <summary>A calling of heroes: the gear that they wear and the shards that serve them all.</summary>
public sealed class CombatClassDescriptor : DescriptorTemplate
{
    public List<GearSlotInfo> m_slotInfos = [];
    public string m_combatClassCurrency = "";

    public IReadOnlyList<GearSlotInfo> SlotInfos => m_slotInfos;
}
