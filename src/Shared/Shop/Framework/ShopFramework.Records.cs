namespace MORV.Shared;

// What the rules know of the player, and what they note. Each note is made at once, and then its callback is called.
public abstract partial class ShopFramework
{
    /// <summary>Whom a changed record concerns.</summary>
    protected enum Records { Purchases, Refreshes, Others }

    /// <summary>Whether the developer's commands may be used.</summary>
    public virtual bool AllowCSR => false;

    /// <summary>Each rule reads the clock here.</summary>
    public virtual DateTime UtcNow => session.UtcNow;

    public virtual int GetBalance(string currencyID) => session.GetBalance(currencyID);

    public virtual bool HasVIPLevel(int vipLevel)
    {
        var held = session.UserSaveData.VipProgression.Level;
        return vipLevel >= 0 ? held >= vipLevel : held < -vipLevel;
    }

    public virtual bool HasGuildLevel(int guildLevel) =>
        guildLevel < 0 || session.Identity.PrivateGuildData?.m_progress?.m_level >= guildLevel;

    /// <summary>How many more refreshes the player's VIP level gives in the open store.</summary>
    public virtual int GetVIPRefreshCapBonus() => VipProgressionCostTemplate.GetStoreRefreshes(session, ActiveStoreID);

    /// <summary>Null: there is none of that id, or nothing for a shop.</summary>
    public virtual IShopAssetTemplate? LoadAsset(int id) => session.Loader.LoadAsset<TemplateObject>(id) as IShopAssetTemplate;

    public T? LoadAsset<T>(int id) where T : class => LoadAsset(id) as T;

    // Purchases.

    /// <summary>The earliest date, if it was never bought.</summary>
    public DateTime GetLastPurchaseTime(int gameItemID) => session.GetLastPurchaseTime(gameItemID);

    /// <inheritdoc cref="GetLastPurchaseTime(int)"/>
    public DateTime GetLastPurchaseTime(string bundleSKU) => session.GetLastPurchaseTime(bundleSKU);

    /// <summary>Since the last refresh.</summary>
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

    public void UpdatePurchaseStats(IReadOnlyDictionary<int, PurchaseStats>? updatedStats, Action? onSaveComplete = null) =>
        Note(Records.Purchases, () => session.UpdatePurchaseStats(updatedStats), onSaveComplete);

    /// <summary>Told of each purchase. Only the service writes it down: its answer brings the record.</summary>
    public virtual void TrackPurchase(string bundleSKU, int gameItemID, int quantity, Action? onSaveComplete = null) =>
        Note(Records.Purchases, null, onSaveComplete);

    // Refreshes.

    /// <summary>The earliest date, if there was none yet.</summary>
    public DateTime GetLastRefreshTime(int storeID) => session.GetLastRefreshTime(storeID);

    /// <summary>How many the player has paid for.</summary>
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

    /// <summary>Null: it hasn't been offered yet.</summary>
    public DateTime? GetOfferStartTime(string bundleSKU) => session.GetOfferStartTime(bundleSKU);

    public void ClearOfferStartTime(Action? onSaveComplete = null) => Note(Records.Others, session.ClearOfferStartTime, onSaveComplete);

    public void ClearOfferStartTime(string bundleSKU, Action? onSaveComplete = null) =>
        Note(Records.Others, () => session.ClearOfferStartTime(bundleSKU), onSaveComplete);

    public void SetOfferStartTimes(IReadOnlyDictionary<string, DateTime>? startTimes, Action? onSaveComplete = null) =>
        Note(Records.Others, () => session.SetOfferStartTimes(startTimes), onSaveComplete);

    /// <summary>After the callback of whoever changed them.</summary>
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
