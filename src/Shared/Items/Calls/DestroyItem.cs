namespace MORV.Shared;

/// <summary>Throws an item away.</summary>
public sealed record DestroyItemRequestMessage(string ItemInventoryID);
