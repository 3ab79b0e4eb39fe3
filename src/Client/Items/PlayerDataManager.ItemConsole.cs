namespace MORV.Client;

// Items, cards and rewards, for the developers' commands.
public sealed partial class PlayerDataManager
{
    public void CSRAddItems(string itemSKU, int count, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRAddItemsRequestMessage([new SKUAmount(itemSKU, count)]), errorHandler);

    public void CSRRemoveItem(string inventoryID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRRemoveItemRequestMessage(inventoryID), errorHandler);

    /// <summary>Removes all items with that template.</summary>
    public void CSRRemoveItems(int itemTID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRRemoveItemsRequestMessage(itemTID), errorHandler);

    public void CSRRemoveAllItems(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    public void CSRSetItemXP(string inventoryID, int xp, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetItemXPRequestMessage(inventoryID, xp), errorHandler);

    /// <param name="inventoryID">Null for every item.</param>
    public void CSRSetItemProgress(string? inventoryID, ProgressionType forProgression, int progress, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetItemProgressRequestMessage(inventoryID, forProgression, progress), errorHandler);

    [PublicAPI]
    public void CSRMarkAllItemsSeen(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    public void CSRAddCards(int cardTID, int count, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRAddCardsRequestMessage(cardTID, count), errorHandler);

    public void CSRRemoveCards(int cardTID, int count, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new RemoveCardsRequestMessage { CardTID = cardTID, Count = count }, errorHandler);

    public void CSRRemoveAllCards(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    /// <param name="lootBoxSKU">Used if there is no box with that id.</param>
    /// <param name="dynamicDescriptorTIDs">The player's choice, for a box that offers one.</param>
    public void CSROpenLootBox(int lootBoxTID, string? lootBoxSKU, int count, List<int>? dynamicDescriptorTIDs,
        Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSROpenLootBoxRequestMessage(lootBoxTID, lootBoxSKU, count, dynamicDescriptorTIDs), errorHandler, onSuccess);

    /// <summary>Grants anything that has a SKU.</summary>
    public void CSRAwardSKU(Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler, params List<SKUAmount> skus) =>
        SendConsoleCommand(new CSRAwardSKURequestMessage(skus), errorHandler, onSuccess);

    /// <summary>Removes all customisation options that the player has won.</summary>
    public void CSRClearOwnedCustomizationOptions(NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(null, errorHandler, _ => Session.UserSaveData.CSRClearOwnedCustomizationOptions());
}
