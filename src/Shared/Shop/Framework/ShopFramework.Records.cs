namespace MORV.Shared;

// The player's data that the rules read and change. All changes are made immediately, before their callbacks are called.
public abstract partial class ShopFramework
{
    /// <summary>The kinds of data that can change.</summary>
    protected enum Records { Purchases, Refreshes, Others }

    /// <summary>Whether developer commands can be used.</summary>
    public virtual bool AllowCSR => false;

    /// <summary>The current time for all rules.</summary>
    public virtual DateTime UtcNow => session.UtcNow;

    public virtual int GetBalance(string currencyID) => session.GetBalance(currencyID);

    public virtual bool HasVIPLevel(int vipLevel)
    {
        var held = session.UserSaveData.VipProgression.Level;
        return vipLevel >= 0 ? held >= vipLevel : held < -vipLevel;
    }

    public virtual bool HasGuildLevel(int guildLevel) =>
        guildLevel < 0 || session.Identity.PrivateGuildData?.Progress?.m_level >= guildLevel;

    /// <summary>How many additional refreshes of the active store the player's VIP level provides.</summary>
    public virtual int GetVIPRefreshCapBonus() => VipProgressionCostTemplate.GetStoreRefreshes(session, ActiveStoreID);

    /// <summary>Returns null if there is no template with this id, or it doesn't belong to a shop.</summary>
    public virtual IShopAssetTemplate? LoadAsset(int id) => session.Loader.LoadAsset<TemplateObject>(id) as IShopAssetTemplate;

    public T? LoadAsset<T>(int id) where T : class => LoadAsset(id) as T;

    // Purchases.

    /// <summary>Returns the minimum date if the item has never been bought.</summary>
    [PublicAPI]
    public DateTime GetLastPurchaseTime(int gameItemID) => session.GetLastPurchaseTime(gameItemID);

    /// <inheritdoc cref="GetLastPurchaseTime(int)"/>
    public DateTime GetLastPurchaseTime(string bundleSKU) => session.GetLastPurchaseTime(bundleSKU);

    /// <summary>Returns the number of purchases since the last refresh.</summary>
    public int GetPurchaseCount(string bundleSKU) => session.GetPurchaseCount(bundleSKU);

    public PurchaseStats? GetPurchaseStats(int gameItemID) => session.GetPurchaseStats(gameItemID);

    public void ClearLastPurchaseTime(Action? onSaveComplete = null) =>
        Note(Records.Purchases, session.ClearLastPurchaseTime, onSaveComplete);

    public void ClearLastPurchaseTime(string bundleSKU, Action? onSaveComplete = null) =>
        Note(Records.Purchases, () => session.ClearLastPurchaseTime(bundleSKU), onSaveComplete);

    public void ResetBundlePurchaseCounts(Action? onSaveComplete = null) =>
        Note(Records.Purchases, session.ResetBundlePurchaseCounts, onSaveComplete);

    public void ResetBundlePurchaseCounts(IEnumerable<string> bundleSKUs, Action? onSaveComplete = null) =>
        Note(Records.Purchases, () => session.ResetBundlePurchaseCounts(bundleSKUs), onSaveComplete);

    public void ResetItemPurchaseCounts(Action? onSaveComplete = null) =>
        Note(Records.Purchases, session.ResetItemPurchaseCounts, onSaveComplete);

    public void ResetItemPurchaseCounts(int gameItemID, Action? onSaveComplete = null) =>
        Note(Records.Purchases, () => session.ResetItemPurchaseCounts(gameItemID), onSaveComplete);

    [PublicAPI]
    public void UpdatePurchaseStats(IReadOnlyDictionary<int, PurchaseStats>? updatedStats, Action? onSaveComplete = null) =>
        Note(Records.Purchases, () => session.UpdatePurchaseStats(updatedStats), onSaveComplete);

    /// <summary>Called for each purchase. Only the service records them; the game receives the updated data with the response.</summary>
    public virtual void TrackPurchase(string bundleSKU, int gameItemID, int quantity, Action? onSaveComplete = null) =>
        Note(Records.Purchases, null, onSaveComplete);

    // Refreshes.

    /// <summary>Returns the minimum date if the store has never been refreshed.</summary>
    public DateTime GetLastRefreshTime(int storeID) => session.GetLastRefreshTime(storeID);

    /// <summary>Returns how many refreshes the player has paid for.</summary>
    public int GetRefreshCount(int storeID) => session.GetRefreshCount(storeID);

    public void ClearLastRefreshTime(Action? onSaveComplete = null) =>
        Note(Records.Refreshes, session.ClearLastRefreshTime, onSaveComplete);

    public void ClearLastRefreshTime(int storeID, Action? onSaveComplete = null) =>
        Note(Records.Refreshes, () => session.ClearLastRefreshTime(storeID), onSaveComplete);

    public void ResetRefreshCounter(Action? onSaveComplete = null) =>
        Note(Records.Refreshes, session.ResetRefreshCounter, onSaveComplete);

    public void ResetRefreshCounter(int storeID, Action? onSaveComplete = null) =>
        Note(Records.Refreshes, () => session.ResetRefreshCounter(storeID), onSaveComplete);

    public void ResetRefreshData(Action? onSaveComplete = null) => Note(Records.Refreshes, session.ResetRefreshData, onSaveComplete);

    public void ResetRefreshData(int storeID, Action? onSaveComplete = null) =>
        Note(Records.Refreshes, () => session.ResetRefreshData(storeID), onSaveComplete);

    public void SaveLastRefreshTime(int storeID, Action? onSaveComplete = null) =>
        Note(Records.Refreshes, () => session.SetLastRefreshTime(storeID, UtcNow), onSaveComplete);

    public void IncrementRefreshCounter(int storeID, Action? onSaveComplete = null) =>
        Note(Records.Others, () => session.IncrementRefreshCounter(storeID), onSaveComplete);

    // Timed offers.

    /// <summary>Returns null if the bundle hasn't been offered yet.</summary>
    public DateTime? GetOfferStartTime(string bundleSKU) => session.GetOfferStartTime(bundleSKU);

    public void ClearOfferStartTime(Action? onSaveComplete = null) => Note(Records.Others, session.ClearOfferStartTime, onSaveComplete);

    public void ClearOfferStartTime(string bundleSKU, Action? onSaveComplete = null) =>
        Note(Records.Others, () => session.ClearOfferStartTime(bundleSKU), onSaveComplete);

    public void SetOfferStartTimes(IReadOnlyDictionary<string, DateTime>? startTimes, Action? onSaveComplete = null) =>
        Note(Records.Others, () => session.SetOfferStartTimes(startTimes), onSaveComplete);

    /// <summary>Called after each change, when its callback has returned.</summary>
    protected virtual void OnRecordsChanged(Records records)
    {
    }

    private void Note(Records records, Action? change, Action? onSaveComplete)
    {
        change?.Invoke();
        onSaveComplete?.Invoke();
        OnRecordsChanged(records);
    }
}
