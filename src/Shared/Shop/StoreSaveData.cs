namespace MORV.Shared;

/// <summary>The player's purchases, refreshes and offers. Events that have never happened have the minimum date.</summary>
public sealed class StoreSaveData : CGSSaveData
{
    private DateTime m_nextOfferCheckTime;

    private readonly Dictionary<int, PurchaseStats> m_itemPurchaseStats = [];
    private readonly Dictionary<string, BundlePurchaseStats> m_bundlePurchaseStats = [];

    /// <summary>Contains all bundles that have started as timed offers.</summary>
    private readonly Dictionary<string, DateTime> m_bundleOfferStartTimes = [];
    private readonly List<string> m_bundleOffersSeen = [];
    private readonly Dictionary<int, RefreshStats> m_refreshStats = [];

    public DateTime NextOfferCheckTime { get => m_nextOfferCheckTime; set => m_nextOfferCheckTime = value; }
    public override string PersistObjectName => "Store";

    // Purchases.

    public PurchaseStats? GetPurchaseStats(int gameItemID) => m_itemPurchaseStats.GetValueOrDefault(gameItemID);

    public DateTime GetLastPurchaseTime(int gameItemID) => GetPurchaseStats(gameItemID)?.LastPurchaseTime ?? default;

    public DateTime GetLastPurchaseTime(string bundleSKU) => Bundle(bundleSKU)?.LastPurchaseTime ?? default;

    public int GetPurchaseCount(string bundleSKU) => Bundle(bundleSKU)?.PurchaseCount ?? 0;

    /// <summary>Counts one purchase of the bundle, and <paramref name="count"/> purchases of its item.</summary>
    public void TrackPurchase(string bundleSKU, int gameItemID, DateTime now, int count)
    {
        if (gameItemID != 0)
            GetOrAdd(m_itemPurchaseStats, gameItemID).Increment(now, count);
        if (bundleSKU == "")
            return;
        var bundle = GetOrAdd(m_bundlePurchaseStats, bundleSKU);
        bundle.LastPurchaseTime = now;
        bundle.PurchaseCount = bundle.PurchaseCount + 1;
    }

    /// <summary>Updates the counts of some items. All others are kept.</summary>
    public void UpdatePurchaseStats(IReadOnlyDictionary<int, PurchaseStats>? updatedStats)
    {
        foreach (var (gameItemID, stats) in updatedStats ?? new Dictionary<int, PurchaseStats>())
            m_itemPurchaseStats[gameItemID] = stats;
    }

    public void ClearLastPurchaseTime() => m_bundlePurchaseStats.Keys.ToList().ForEach(ClearLastPurchaseTime);

    public void ClearLastPurchaseTime(string bundleSKU) => Bundle(bundleSKU)?.LastPurchaseTime = default;

    public void ResetBundlePurchaseCount() => m_bundlePurchaseStats.Keys.ToList().ForEach(ResetBundlePurchaseCount);

    public void ResetBundlePurchaseCount(string bundleSKU) => Bundle(bundleSKU)?.PurchaseCount = 0;

    public void ResetItemPurchaseCounts() => m_itemPurchaseStats.Keys.ToList().ForEach(ResetItemPurchaseCounts);

    public void ResetItemPurchaseCounts(int gameItemID) => GetPurchaseStats(gameItemID)?.ResetAll();

    // Refreshes of a store.

    public DateTime GetLastRefreshTime(int storeID) => Store(storeID)?.LastRefreshTime ?? default;

    public int GetRefreshCount(int storeID) => Store(storeID)?.RefreshCount ?? 0;

    public void IncrementRefreshCounter(int storeID)
    {
        if (storeID != 0)
            GetOrAdd(m_refreshStats, storeID).RefreshCount++;
    }

    public void SetLastRefreshTime(int storeID, DateTime lastRefreshTime)
    {
        if (storeID != 0)
            GetOrAdd(m_refreshStats, storeID).LastRefreshTime = lastRefreshTime;
    }

    public void ClearLastRefreshTime() => m_refreshStats.Keys.ToList().ForEach(ClearLastRefreshTime);

    public void ClearLastRefreshTime(int storeID) => Store(storeID)?.LastRefreshTime = default;

    public void ResetRefreshCounter() => m_refreshStats.Keys.ToList().ForEach(ResetRefreshCounter);

    public void ResetRefreshCounter(int storeID) => Store(storeID)?.RefreshCount = 0;

    public void ResetRefreshData() => m_refreshStats.Clear();

    public void ResetRefreshData(int storeID) => m_refreshStats.Remove(storeID);

    // Timed offers.

    public DateTime? GetOfferStartTime(string bundleSKU) => m_bundleOfferStartTimes.TryGetValue(bundleSKU, out var start) ? start : null;

    public bool IsTimedOffer(string bundleSKU) => m_bundleOfferStartTimes.ContainsKey(bundleSKU);

    public bool IsOfferViewed(string bundleSKU) => m_bundleOffersSeen.Contains(bundleSKU);

    /// <param name="pendingSeen">Offers that the player has seen, but that haven't been reported to the service yet.</param>
    public bool AnyOfferUnviewed(IReadOnlyCollection<string>? pendingSeen) =>
        m_bundleOfferStartTimes.Keys.Any(bundleSKU => !IsOfferViewed(bundleSKU) && pendingSeen?.Contains(bundleSKU) != true);

    public void MarkOfferViewed(string bundleSKU)
    {
        if (bundleSKU != "" && !IsOfferViewed(bundleSKU))
            m_bundleOffersSeen.Add(bundleSKU);
    }

    public void ForgetOfferViewed(string bundleSKU) => m_bundleOffersSeen.Remove(bundleSKU);

    public void SetOfferStartTime(string bundleSKU, DateTime startTime)
    {
        if (bundleSKU != "")
            m_bundleOfferStartTimes[bundleSKU] = startTime;
    }

    public void ClearOfferStartTime()
    {
        if (m_bundleOfferStartTimes.Count > 0)
            m_bundleOffersSeen.Clear();
        m_bundleOfferStartTimes.Clear();
    }

    public void ClearOfferStartTime(string bundleSKU)
    {
        if (m_bundleOfferStartTimes.Remove(bundleSKU))
            m_bundleOffersSeen.Remove(bundleSKU);
    }

    /// <summary>Corrects times that lie in the future because a clock was wrong.</summary>
    /// <param name="offerCheckCooldown">The maximum time until the next check for offers.</param>
    public void ClampTimes(DateTime now, TimeSpan offerCheckCooldown)
    {
        m_nextOfferCheckTime = ClockBounds.ClampDeadline(m_nextOfferCheckTime, now, offerCheckCooldown);
        foreach (var item in m_itemPurchaseStats.Values)
            item.m_lastPurchaseTime = ClockBounds.ClampPast(item.m_lastPurchaseTime, now);
        foreach (var bundle in m_bundlePurchaseStats.Values)
            bundle.LastPurchaseTime = ClockBounds.ClampPast(bundle.LastPurchaseTime, now);
        foreach (var store in m_refreshStats.Values)
            store.LastRefreshTime = ClockBounds.ClampPast(store.LastRefreshTime, now);
        foreach (var (bundleSKU, start) in m_bundleOfferStartTimes.ToList())
            m_bundleOfferStartTimes[bundleSKU] = ClockBounds.ClampPast(start, now);
    }

    private static T GetOrAdd<TKey, T>(Dictionary<TKey, T> records, TKey key) where TKey : notnull where T : new() =>
        records.GetValueOrDefault(key) ?? (records[key] = new T());

    private BundlePurchaseStats? Bundle(string bundleSKU) => m_bundlePurchaseStats.GetValueOrDefault(bundleSKU);

    private RefreshStats? Store(int storeID) => m_refreshStats.GetValueOrDefault(storeID);

    private sealed class BundlePurchaseStats
    {
        private DateTime m_lastPurchaseTime;
        private int m_purchaseCount;

        public DateTime LastPurchaseTime { get => m_lastPurchaseTime; set => m_lastPurchaseTime = value; }
        public int PurchaseCount { get => m_purchaseCount; set => m_purchaseCount = value; }
    }

    private sealed class RefreshStats
    {
        private DateTime m_lastRefreshTime;
        private int m_refreshCount;

        public DateTime LastRefreshTime { get => m_lastRefreshTime; set => m_lastRefreshTime = value; }
        public int RefreshCount { get => m_refreshCount; set => m_refreshCount = value; }
    }
}
