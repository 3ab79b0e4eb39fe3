namespace MORV.Shared;

/// <summary>Grants items.</summary>
public sealed record CSRAddItemsRequestMessage(List<SKUAmount> SKUs);

/// <summary>Grants anything that has a SKU.</summary>
public sealed record CSRAwardSKURequestMessage(List<SKUAmount> SKUs);

/// <summary>Opens a box, named by its id or else by its SKU.</summary>
/// <param name="DynamicDescriptorTIDs">The choice, for a box that offers one.</param>
public sealed record CSROpenLootBoxRequestMessage(int LootBoxTID, string? LootBoxSKU = null, int Count = 1,
    List<int>? DynamicDescriptorTIDs = null);
