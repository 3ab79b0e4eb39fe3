namespace MORV.Client;

/// <summary>Something about single things in the shop. The data is their entry in the catalogue.</summary>
public abstract class CatalogEntryAlertHandler() : MappedAlertHandlerT<CatalogEntry>(sm_sameSKU)
{
    private static readonly IEqualityComparer<CatalogEntry> sm_sameSKU = EqualityComparer<CatalogEntry>.Create(
        (one, other) => one?.m_bundleSKU == other?.m_bundleSKU, entry => entry.m_bundleSKU.GetHashCode(StringComparison.Ordinal));

    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        Session.OnStoreDataUpdated += UpdateState;
        UpdateState();
    }

    protected abstract void FindAlerting(List<CatalogEntry> into);

    private void UpdateState()
    {
        if (GameManager.ShuttingDown)
            return;
        List<CatalogEntry> alerting = [];
        FindAlerting(alerting);
        foreach (var entry in DataToAlertActive.Keys.Except(alerting, sm_sameSKU).ToList())
            SetAlertActive(entry, false);
        alerting.ForEach(entry => SetAlertActive(entry, true));
    }
}

/// <summary>It costs nothing, and can be had now.</summary>
public sealed class FreeItemAlertHandler : CatalogEntryAlertHandler
{
    public override string AlertName => "FreeItem";

    protected override void FindAlerting(List<CatalogEntry> into) => MORVShopFrameworkClient.AllFreeItems(into, ignoreCanPurchase: false);
}

/// <summary>It is an offer that the player hasn't looked at yet.</summary>
public sealed class UnseenTimedItemAlertHandler : CatalogEntryAlertHandler
{
    public override string AlertName => "UnseenTimedItem";

    protected override void FindAlerting(List<CatalogEntry> into) => MORVShopFrameworkClient.AllItemsWithFilter(
        into, (_, entry) => Session.IsTimedOffer(entry.m_bundleSKU) && !PlayerDataManager.Instance.IsOfferSeen(entry.m_bundleSKU));
}
