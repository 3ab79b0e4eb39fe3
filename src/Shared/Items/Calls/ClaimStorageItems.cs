namespace MORV.Shared;

/// <summary>Moves as many items of these stacks into the inventory as it has room for.</summary>
public sealed record ClaimStorageItemsRequestMessage(List<string> SKUs);
