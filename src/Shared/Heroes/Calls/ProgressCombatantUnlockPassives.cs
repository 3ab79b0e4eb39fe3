namespace MORV.Shared;

/// <summary>Buys a hero's passive talents.</summary>
public sealed class ProgressCombatantUnlockPassivesRequestMessage
{
    public string InventoryID { get; set; } = "";
}
