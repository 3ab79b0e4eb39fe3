namespace MORV.Client;

/// <summary>One thing in the shop costs nothing, and can be had now. The data is its entry in the catalogue.</summary>
public sealed class FreeItemAlertHandler : MappedAlertHandlerT<CatalogEntry>
{
    private readonly List<CatalogEntry> m_freeItems = [];

    public override string AlertName => "FreeItem";

    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        UpdateState();
    }

    private void UpdateState()
    {
        if (GameManager.ShuttingDown)
            return;
        m_freeItems.Clear();
        MORVShopFrameworkClient.AllFreeItems(m_freeItems, ignoreCanPurchase: false);
        foreach (var entry in DataToAlertActive.Keys.Except(m_freeItems).ToList())
            SetAlertActive(entry, false);
        m_freeItems.ForEach(entry => SetAlertActive(entry, true));
    }
}

/// <summary>The player hasn't looked at an offer yet. The data is its entry in the catalogue.</summary>
public sealed class UnseenTimedItemAlertHandler : MappedAlertHandlerT<CatalogEntry>
{
    private readonly List<CatalogEntry> m_allItems = [];

    public override string AlertName => "UnseenTimedItem";

    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        Session.OnStoreDataUpdated += UpdateState;
        UpdateState();
    }

    private void UpdateState()
    {
        if (GameManager.ShuttingDown)
            return;
        m_allItems.Clear();
        MORVShopFrameworkClient.AllItems(m_allItems);
        foreach (var entry in m_allItems)
            SetAlertActive(entry, Session.IsTimedOffer(entry.m_bundleSKU) && !PlayerDataManager.Instance.IsOfferSeen(entry.m_bundleSKU));
    }
}
