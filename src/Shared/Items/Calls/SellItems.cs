namespace MORV.Shared;

/// <summary>Sells all of these items, or none.</summary>
public sealed record SellItemsRequestMessage(List<string> InventoryIDs);
