namespace MORV.Shared;

/// <summary>Spends a locked hero's shards to stand it up.</summary>
public sealed class UnlockCombatantRequestMessage
{
    public string InventoryID { get; set; } = "";
}
