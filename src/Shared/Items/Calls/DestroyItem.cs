namespace MORV.Shared;

/// <summary>Destroys an item.</summary>
public sealed record DestroyItemRequestMessage(string ItemInventoryID);
