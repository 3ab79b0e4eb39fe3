namespace MORV.Shared;

public sealed record CSRRemoveItemRequestMessage(string InventoryID);

/// <summary>Every item of the template.</summary>
public sealed record CSRRemoveItemsRequestMessage(int ItemTID);

public sealed record CSRSetItemXPRequestMessage(string InventoryID, int XP);

/// <param name="InventoryID">Null: every item.</param>
public sealed record CSRSetItemProgressRequestMessage(string? InventoryID, ProgressionType ForProgression, int Progress);
