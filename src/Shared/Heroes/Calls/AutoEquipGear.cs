namespace MORV.Shared;

/// <summary>Fills several gear slots at once.</summary>
public sealed class AutoEquipGearRequestMessage
{
    public string CombatantInventoryID { get; set; } = "";

    /// <summary>An item for each slot. <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/> leaves a slot unchanged.</summary>
    public List<string> EquippedGear { get; set; } = [];
}
