namespace MORV.Shared;

/// <summary>Sells whole stacks out of storage.</summary>
public sealed record SellStorageItemsRequestMessage(List<string> SKUs);
