namespace MORV.Client;

/// <summary>The player's gear, by where it is worn.</summary>
public sealed class GearInventoryPanel : InventoryPanel
{
    public override Type ItemType => typeof(GearTypeComponent);

    public override List<HeroSlot> SlotsOf(CombatantSaveData hero) => HeroSlot.GearOf(hero);
}

/// <summary>A shelf for each place where gear is worn.</summary>
public sealed class GearFilteredSectionPanel : FilteredSectionPanel
{
    protected override IReadOnlyList<int> GetMarkerDescriptorTIDs() => Session.GameSettings.m_gearSlotDescriptors;
}
