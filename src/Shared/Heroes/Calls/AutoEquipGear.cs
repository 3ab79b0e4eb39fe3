namespace MORV.Shared;

/// <summary>Fills several gear slots at once.</summary>
public sealed class AutoEquipGearRequestMessage
{
    public string CombatantInventoryID { get; set; } = "";

    /// <summary>An item for each slot; the bad id leaves a slot as it is.</summary>
    public List<string> EquippedGear { get; set; } = [];
}
