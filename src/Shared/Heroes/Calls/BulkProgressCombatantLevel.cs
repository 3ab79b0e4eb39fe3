namespace MORV.Shared;

/// <summary>Raises a hero by several levels.</summary>
public sealed class BulkProgressCombatantLevelRequestMessage
{
    public string InventoryID { get; set; } = "";
    public int NumberOfProgressions { get; set; }
}
