namespace MORV.Shared;

/// <summary>What the player has bought, refreshed and been offered in the shop.</summary>
public sealed class StoreSaveData : CGSSaveData
{
    public DateTime m_nextOfferCheckTime;
    public Dictionary<string, BundlePurchaseStats> m_bundlePurchaseStats = [];

    /// <summary>A bundle that stands here is a timed offer.</summary>
    public Dictionary<string, DateTime> m_bundleOfferStartTimes = [];

    public List<string> m_bundleOffersSeen = [];
    public Dictionary<int, RefreshStats> m_refreshStats = [];

    public override string PersistObjectName => "Store";

    public sealed class BundlePurchaseStats
    {
        public DateTime m_lastPurchaseTime;
        public int m_purchaseCount;
    }

    public sealed class RefreshStats
    {
        public DateTime m_lastRefreshTime;
        public int m_refreshCount;
    }
}
