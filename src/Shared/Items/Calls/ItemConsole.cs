namespace MORV.Shared;

public sealed record CSRRemoveItemRequestMessage(string InventoryID);

/// <summary>Every item of the template.</summary>
public sealed record CSRRemoveItemsRequestMessage(int ItemTID);

public sealed record CSRSetItemXPRequestMessage(string InventoryID, int XP);

public sealed record CSRSetItemProgressRequestMessage(string InventoryID, ProgressionType ForProgression, int Progress);
