namespace MORV.Client;

using OnAnswer = System.Action<MORV.Shared.InventoryModifyingResponseMessage>;
// Requests for the inventory and the storage. Currencies from a sale are added to their counters only when a screen lets them fly there.
public sealed partial class PlayerDataManager
{
    public void UpgradeItem(string inventoryID, int numLevels, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(UpgradeItem), new UpgradeItemRequestMessage(inventoryID, numLevels),
            errorHandler, onSuccess);

    public void ChangeItemLockStatus(string inventoryID, bool locked, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(ChangeItemLockStatus),
            new ChangeItemLockStatusRequestMessage(inventoryID, locked), errorHandler, onSuccess);

    [PublicAPI]
    public void DestroyItem(string inventoryID, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(DestroyItem), new DestroyItemRequestMessage(inventoryID), errorHandler,
            onSuccess);

    public void SellItems(List<string> inventoryIDs, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(SellItems), new SellItemsRequestMessage(inventoryIDs), errorHandler, onSuccess,
            queueCurrencyTravel: true);

    public void SellStorageItems(List<string> skus, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(SellStorageItems), new SellStorageItemsRequestMessage(skus), errorHandler,
            onSuccess, queueCurrencyTravel: true);

    public void ClaimStorageItems(List<string> skus, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(ClaimStorageItems), new ClaimStorageItemsRequestMessage(skus), errorHandler,
            onSuccess);

    public void SellStorageItems(string sku, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        SellStorageItems([sku], onSuccess, errorHandler);

    public void ClaimStorageItems(string sku, OnAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ClaimStorageItems([sku], onSuccess, errorHandler);
}
