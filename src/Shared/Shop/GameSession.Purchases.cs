namespace MORV.Shared;

// Access to the player's purchases and refreshes; see StoreSaveData.
public sealed partial class GameSession
{
    public PurchaseStats? GetPurchaseStats(int gameItemID) => StoreSaveData.GetPurchaseStats(gameItemID);
    public DateTime GetLastPurchaseTime(int gameItemID) => StoreSaveData.GetLastPurchaseTime(gameItemID);
    public DateTime GetLastPurchaseTime(string bundleSKU) => StoreSaveData.GetLastPurchaseTime(bundleSKU);
    public int GetPurchaseCount(string bundleSKU) => StoreSaveData.GetPurchaseCount(bundleSKU);
    public void UpdatePurchaseStats(IReadOnlyDictionary<int, PurchaseStats>? updatedStats) => StoreSaveData.UpdatePurchaseStats(updatedStats);
    public void ClearLastPurchaseTime() => StoreSaveData.ClearLastPurchaseTime();
    public void ClearLastPurchaseTime(string bundleSKU) => StoreSaveData.ClearLastPurchaseTime(bundleSKU);
    public void ResetItemPurchaseCounts() => StoreSaveData.ResetItemPurchaseCounts();
    public void ResetItemPurchaseCounts(int gameItemID) => StoreSaveData.ResetItemPurchaseCounts(gameItemID);
    public void ResetBundlePurchaseCounts() => StoreSaveData.ResetBundlePurchaseCount();

    public void ResetBundlePurchaseCounts(IEnumerable<string>? bundleSKUs)
    {
        foreach (var bundleSKU in bundleSKUs ?? [])
            StoreSaveData.ResetBundlePurchaseCount(bundleSKU);
    }

    public void TrackPurchase(string bundleSKU, int gameItemID, DateTime now, int quantity) =>
        StoreSaveData.TrackPurchase(bundleSKU, gameItemID, now, quantity);

    public DateTime GetLastRefreshTime(int storeID) => StoreSaveData.GetLastRefreshTime(storeID);
    public int GetRefreshCount(int storeID) => StoreSaveData.GetRefreshCount(storeID);
    public void IncrementRefreshCounter(int storeID) => StoreSaveData.IncrementRefreshCounter(storeID);
    public void SetLastRefreshTime(int storeID, DateTime lastRefreshTime) => StoreSaveData.SetLastRefreshTime(storeID, lastRefreshTime);
    public void ClearLastRefreshTime() => StoreSaveData.ClearLastRefreshTime();
    public void ClearLastRefreshTime(int storeID) => StoreSaveData.ClearLastRefreshTime(storeID);
    public void ResetRefreshCounter() => StoreSaveData.ResetRefreshCounter();
    public void ResetRefreshCounter(int storeID) => StoreSaveData.ResetRefreshCounter(storeID);
    public void ResetRefreshData() => StoreSaveData.ResetRefreshData();
    public void ResetRefreshData(int storeID) => StoreSaveData.ResetRefreshData(storeID);

    public DateTime? GetOfferStartTime(string bundleSKU) => StoreSaveData.GetOfferStartTime(bundleSKU);
    public bool IsTimedOffer(string offerID) => StoreSaveData.IsTimedOffer(offerID);
    [PublicAPI]
    public bool IsOfferViewed(string offerID) => StoreSaveData.IsOfferViewed(offerID);
    [PublicAPI]
    public bool AnyOfferUnviewed(IReadOnlyCollection<string>? pendingSeen) => StoreSaveData.AnyOfferUnviewed(pendingSeen);
    public void ClearOfferStartTime() => StoreSaveData.ClearOfferStartTime();
    public void ClearOfferStartTime(string bundleSKU) => StoreSaveData.ClearOfferStartTime(bundleSKU);

    public void SetOfferStartTimes(IEnumerable<KeyValuePair<string, DateTime>>? startTimes)
    {
        foreach (var (bundleSKU, startTime) in startTimes ?? [])
            StoreSaveData.SetOfferStartTime(bundleSKU, startTime);
    }
}
