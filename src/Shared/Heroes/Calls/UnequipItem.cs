namespace MORV.Shared;

/// <summary>Takes an item off whoever wears it.</summary>
public sealed class UnequipItemRequestMessage
{
    public string ItemInventoryID { get; set; } = "";
}
