namespace MORV.Shared;

/// <summary>Unlocks a hero by spending its shards.</summary>
public sealed class UnlockCombatantRequestMessage
{
    public string InventoryID { get; set; } = "";
}
