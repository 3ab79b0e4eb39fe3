namespace MORV.Client;

/// <summary>The list of the player's gear and amulets.</summary>
public sealed class GearInventoryPanel : InventoryPanel
{
    /// <summary>The descriptors of the hero, and of the gear that the hero's class can wear.</summary>
    public override IReadOnlyList<int>? DescriptorsForTopSectionSearch => Parent?.Combatant is { Template: { } hero, SaveData: { } record }
        ? [.. hero.DescriptorTIDs, .. InventoryHelpers.GetGearSlots(record, Session).SelectMany(slot => slot.SlotDescriptors)]
        : null;

    public override Type GetItemType() => typeof(GearTypeComponent);

    public override bool IsValidForPanel(InventoryItemTemplate? template) => template?.m_subType is GearTypeComponent;

    public override bool CanEquipItem(ItemSaveData item) => Parent?.FindEquippableSlotForGear(item) is not null;

    /// <summary>Returns all gear that passes the filter, even if the list isn't open.</summary>
    public List<ItemSaveData> GetFilteredGearList(Predicate<InventoryItemEntry.EntryInitData>? filter) =>
    [
        .. Session.ItemSaveDatas.Where(item => IsValidForPanel(item.Template)
            && filter?.Invoke(new(item, canEquip: true, hideLevel: false)) != false),
    ];
}

/// <summary>A section with a shelf for each gear slot.</summary>
public sealed class GearFilteredSectionPanel : FilteredSectionPanel
{
    public override IReadOnlyList<int> GetMarkerDescriptorTIDs() => Session.GameSettings.GearSlotDescriptors;
}
