namespace MORV.Shared;

/// <summary>Unequips an item.</summary>
public sealed class UnequipItemRequestMessage
{
    public string ItemInventoryID { get; set; } = "";
}
