namespace MORV.Client;

/// <summary>Alerts the player while the VIP store has an unclaimed box for their level or a lower one.</summary>
public sealed class AnyUnclaimedAvailableVipRewardAlertHandler : BasicAlertHandler
{
    private readonly List<CatalogEntry> m_unclaimed = [];

    public override string AlertName => "AnyUnclaimedVipReward";

    public override void Initialize()
    {
        Session.OnVipProgressUpdated += UpdateState;
        VipLevelEntry.OnRewardClaimed += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public void UpdateState()
    {
        if (GameManager.ShuttingDown)
            return;
        var level = Session.UserSaveData.VipProgression.Level;
        m_unclaimed.Clear();
        MORVShopFrameworkClient.AllItemsFromStoreWithFilter(m_unclaimed, Session.ShopSettings.VipStoreTemplateTID,
            (_, entry) => entry.VIPLevel <= level && Session.GetPurchaseCount(entry.BundleSKU) == 0);
        SetAlertActive(null, m_unclaimed.Count > 0);
    }
}
