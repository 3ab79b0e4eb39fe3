namespace MORV.Client;

/// <summary>Alerts the player to single items in the shop. The alert's data is the item's entry in the catalogue.</summary>
public abstract class CatalogEntryAlertHandler() : MappedAlertHandlerT<CatalogEntry>(sm_sameSKU)
{
    private static readonly IEqualityComparer<CatalogEntry> sm_sameSKU = EqualityComparer<CatalogEntry>.Create(
        (one, other) => one?.BundleSKU == other?.BundleSKU, entry => entry.BundleSKU.GetHashCode(StringComparison.Ordinal));

    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        SaveDataManager.OnPlayerDataLoaded += UpdateState;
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

/// <summary>Alerts the player to items that are free and available now.</summary>
public sealed class FreeItemAlertHandler : CatalogEntryAlertHandler
{
    public override string AlertName => "FreeItem";

    protected override void FindAlerting(List<CatalogEntry> into) => MORVShopFrameworkClient.AllFreeItems(into, ignoreCanPurchase: false);
}

/// <summary>Alerts the player to offers that they haven't looked at yet.</summary>
public sealed class UnseenTimedItemAlertHandler : CatalogEntryAlertHandler
{
    public override string AlertName => "UnseenTimedItem";

    protected override void FindAlerting(List<CatalogEntry> into) => MORVShopFrameworkClient.AllItemsWithFilter(
        into, (_, entry) => Session.IsTimedOffer(entry.BundleSKU) && !PlayerDataManager.Instance.IsOfferSeen(entry.BundleSKU));
}
