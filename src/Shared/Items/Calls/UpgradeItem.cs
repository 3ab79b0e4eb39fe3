namespace MORV.Shared;

/// <summary>Raises an item by several levels.</summary>
public sealed record UpgradeItemRequestMessage(string InventoryID, int NumLevels);
