namespace MORV.Client;

/// <summary>The player's gear and amulets.</summary>
public sealed class GearInventoryPanel : InventoryPanel
{
    /// <summary>Those of the hero, and of what its calling wears.</summary>
    public override IReadOnlyList<int>? DescriptorsForTopSectionSearch => Parent?.Combatant is { Template: { } hero, SaveData: { } record }
        ? [.. hero.DescriptorTIDs, .. InventoryHelpers.GetGearSlots(record, Session).SelectMany(slot => slot.SlotDescriptors)]
        : null;

    public override Type GetItemType() => typeof(GearTypeComponent);

    public override bool IsValidForPanel(InventoryItemTemplate? template) => template?.m_subType is GearTypeComponent;

    public override bool CanEquipItem(ItemSaveData item) => Parent?.FindEquippableSlotForGear(item) is not null;

    /// <summary>All that a filter shows, whether the player has opened the list yet or not.</summary>
    public List<ItemSaveData> GetFilteredGearList(Predicate<InventoryItemEntry.EntryInitData>? filter)
    {
        if (!InventoryEntriesCreated)
            Refresh();
        return [.. Entries.Select(row => row.InitData).Where(data => filter?.Invoke(data) != false).Select(data => data.SaveData).OfType<ItemSaveData>()];
    }
}

/// <summary>A shelf for each place where gear is worn.</summary>
public sealed class GearFilteredSectionPanel : FilteredSectionPanel
{
    protected override IReadOnlyList<int> GetMarkerDescriptorTIDs() => Session.GameSettings.m_gearSlotDescriptors;
}
