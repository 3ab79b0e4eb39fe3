namespace MORV.Shared;

/// <summary>Grants items.</summary>
public sealed record CSRAddItemsRequestMessage(List<SKUAmount> SKUs);

/// <summary>Grants anything that has a SKU.</summary>
public sealed record CSRAwardSKURequestMessage(List<SKUAmount> SKUs);

/// <summary>Opens a loot box. The SKU is used only if there is no loot box with this id.</summary>
/// <param name="DynamicDescriptorTIDs">The player's choice, if the loot box offers one.</param>
public sealed record CSROpenLootBoxRequestMessage(int LootBoxTID, string? LootBoxSKU = null, int Count = 1,
    List<int>? DynamicDescriptorTIDs = null);
