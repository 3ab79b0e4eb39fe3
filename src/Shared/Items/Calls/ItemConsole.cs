namespace MORV.Shared;

public sealed record CSRRemoveItemRequestMessage(string InventoryID);

/// <summary>Removes all items of a template.</summary>
public sealed record CSRRemoveItemsRequestMessage(int ItemTID);

public sealed record CSRSetItemXPRequestMessage(string InventoryID, int XP);

/// <param name="InventoryID">Null for all items.</param>
public sealed record CSRSetItemProgressRequestMessage(string? InventoryID, ProgressionType ForProgression, int Progress);
