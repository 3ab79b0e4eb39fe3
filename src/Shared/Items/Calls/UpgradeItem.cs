namespace MORV.Shared;

/// <summary>Raises an item by some levels.</summary>
public sealed record UpgradeItemRequestMessage(string InventoryID, int NumLevels);
