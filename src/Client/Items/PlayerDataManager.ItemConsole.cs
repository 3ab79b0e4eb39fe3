namespace MORV.Client;

// Items, cards and rewards, for the developer's commands.
public sealed partial class PlayerDataManager
{
    public void CSRAddItems(string itemSKU, int count, NetworkErrorHandler errorHandler) =>
        Order(new CSRAddItemsRequestMessage([new SKUAmount(itemSKU, count)]), errorHandler);

    public void CSRRemoveItem(string inventoryID, NetworkErrorHandler errorHandler) =>
        Order(new CSRRemoveItemRequestMessage(inventoryID), errorHandler);

    /// <summary>All items of a template.</summary>
    public void CSRRemoveItems(int itemTID, NetworkErrorHandler errorHandler) => Order(new CSRRemoveItemsRequestMessage(itemTID), errorHandler);

    public void CSRRemoveAllItems(NetworkErrorHandler errorHandler) => Order(null, errorHandler);

    public void CSRSetItemXP(string inventoryID, int xp, NetworkErrorHandler errorHandler) =>
        Order(new CSRSetItemXPRequestMessage(inventoryID, xp), errorHandler);

    /// <param name="inventoryID">Null: every item.</param>
    public void CSRSetItemProgress(string? inventoryID, ProgressionType forProgression, int progress, NetworkErrorHandler errorHandler) =>
        Order(new CSRSetItemProgressRequestMessage(inventoryID, forProgression, progress), errorHandler);

    public void CSRMarkAllItemsSeen(NetworkErrorHandler errorHandler) => Order(null, errorHandler);

    public void CSRAddCards(int cardTID, int count, NetworkErrorHandler errorHandler) =>
        Order(new CSRAddCardsRequestMessage(cardTID, count), errorHandler);

    public void CSRRemoveCards(int cardTID, int count, NetworkErrorHandler errorHandler) =>
        Order(new RemoveCardsRequestMessage { CardTID = cardTID, Count = count }, errorHandler);

    public void CSRRemoveAllCards(NetworkErrorHandler errorHandler) => Order(null, errorHandler);

    /// <param name="lootBoxSKU">Names the box if its id doesn't.</param>
    /// <param name="dynamicDescriptorTIDs">The choice, for a box that offers one.</param>
    public void CSROpenLootBox(int lootBoxTID, string? lootBoxSKU, int count, List<int>? dynamicDescriptorTIDs,
        Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        Order(new CSROpenLootBoxRequestMessage(lootBoxTID, lootBoxSKU, count, dynamicDescriptorTIDs), errorHandler, onSuccess);

    /// <summary>Anything that has a SKU.</summary>
    public void CSRAwardSKU(Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler, params List<SKUAmount> skus) =>
        Order(new CSRAwardSKURequestMessage(skus), errorHandler, onSuccess);

    /// <summary>What the player has won to wear is gone.</summary>
    public void CSRClearOwnedCustomizationOptions(NetworkErrorHandler errorHandler) =>
        Order(null, errorHandler, _ => Session.UserSaveData.CSRClearOwnedCustomizationOptions());
}
