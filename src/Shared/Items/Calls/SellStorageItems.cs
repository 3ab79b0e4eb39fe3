namespace MORV.Shared;

/// <summary>Sells complete stacks from storage.</summary>
public sealed record SellStorageItemsRequestMessage(List<string> SKUs);
