namespace MORV.Shared;

/// <summary>Sells either all of these items or none.</summary>
public sealed record SellItemsRequestMessage(List<string> InventoryIDs);
