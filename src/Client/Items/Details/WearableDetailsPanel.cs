namespace MORV.Client;

/// <summary>The details of an item that heroes wear. Next to the inventory, the panel finds the right slot itself.</summary>
public abstract class WearableDetailsPanel : InventoryItemDetailsPanel
{
    /// <summary>Explains why the hero can't wear the item.</summary>
    protected abstract LocalizationText RefusalText { get; }

    public override void Initialize(
        InventoryItemEntry.EntryInitData? slotEntry, CombatantInstance? combatant = null,
        int overrideSlotIndex = MORVConsts.INVALID_INDEX, ISlotInfo? overrideSlotInfo = null, int overrideSkillTID = tid.NULL,
        List<int>? overrideStatOrder = null, bool isUpgradePanel = false) =>
        base.Initialize(InItsSlot(slotEntry), combatant, overrideStatOrder: overrideStatOrder, isUpgradePanel: isUpgradePanel);

    public override string? GetEquippedItem(int slotIndex) => Combatant?.SaveData?.GetEquippedItem(slotIndex);

    public override bool CanEquip() => SlotEntry is { CanEquip: true, InventorySectionEquippable: true };

    public override void OnEquipButtonClicked()
    {
        if (EquipBtnEnabled)
            base.OnEquipButtonClicked();
        else
            MessageBox.OK(RefusalText, icon: "bag");
    }

    public override void OnUpgradeBtnClicked() => GearUpgradeUI.OpenUI(SlotEntry);

    public override void OnViewBtnClicked() => GearUpgradeUI.OpenUI(SlotEntry);

    /// <summary>Returns the entry with the slot that takes the item. If there is no such slot, it can't be worn.</summary>
    private InventoryItemEntry.EntryInitData? InItsSlot(InventoryItemEntry.EntryInitData? entry)
    {
        if (ParentPanel is not GearComparisonPanel comparison || entry?.SaveData is not { } item)
            return entry;

        var slot = comparison.FindEquippableSlotForGear(item);
        return new(
            entry.SkillTID, MORVConsts.INVALID_INDEX, slot?.SlotIndex ?? entry.SlotIndex, null, slot is { CanEquip: true }, item,
            slot?.SlotInfo ?? entry.SlotInfo, entry.HideLevel, _ => { }, entry.InventorySectionIndex, entry.InventorySectionEquippable);
    }
}
