namespace MORV.Shared;

/// <summary>Moves as much of these stacks into the inventory as there is room for.</summary>
public sealed record ClaimStorageItemsRequestMessage(List<string> SKUs);
