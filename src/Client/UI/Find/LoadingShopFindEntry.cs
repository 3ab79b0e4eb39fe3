using Platform.Store;

namespace MORV.Client;

/// <summary>A placeholder for a store in the <see cref="FindAnyItemUI"/> while its contents are being loaded.</summary>
public sealed class LoadingShopFindEntry : Component, IShopFrameworkListener
{
    private readonly List<MORVShopItem> m_items = [];
    private Action<LoadingShopFindEntry, IEnumerable<MORVShopItem>>? m_onShopLoadComplete;

    public MORVShopFrameworkClient? Framework { get; private set; }

    public MORVStoreTemplate? StoreTemplate { get; private set; }

    public bool IsItemLoadComplete { get; private set; }

    public void Initialize(MORVStoreTemplate storeTemplate, Action<LoadingShopFindEntry, IEnumerable<MORVShopItem>> onShopLoadComplete)
    {
        StoreTemplate = storeTemplate;
        m_onShopLoadComplete = onShopLoadComplete;
        IsItemLoadComplete = false;
        Framework = new(this);
    }

    public void AddShopItem(MORVShopItem? item)
    {
        if (item is not null)
            m_items.Add(item);
    }

    /// <summary>Loads the store's items. A store that can't be opened, or has changed in the meantime, is treated as empty.</summary>
    public void OnShopOpened(OpenShopResponse? response)
    {
        ShopHelpers.DoCommonOpenShopResponse(response);
        var catalogTID = StoreTemplate?.GetActiveConfiguration(Framework!.ReqsProcessor)?.CatalogDefinitionID ?? tid.NULL;
        if (tid.IsNull(catalogTID) || response?.Config?.CatalogDefinitionID != catalogTID)
            IsItemLoadComplete = true;
        else
            Framework!.PopulateShop(_ => IsItemLoadComplete = true);
    }

    public void OnShopPopulated(PopulateShopResponse? response) => ShopHelpers.DoCommonPopulateShopResponse(response);

    public void OnShopRefreshed(VadivEdaResponse? response)
    {
    }

    public void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot) =>
        AddShopItem(new(sku, entry, item as MORVItemDefinitionTemplate));

    public void OnPopulateOffer(Item offer, int slot) => AddShopItem(new(offer, null, null));

    public void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers)
    {
    }

    public IEnumerator WaitForShopLoadCR()
    {
        while (!IsItemLoadComplete)
            yield return Wait.Frame;
        m_onShopLoadComplete?.Invoke(this, m_items);
    }

    protected override void OnActivated() => StartRoutine(WaitForShopLoadCR());

    protected override void OnDeactivated()
    {
        // The row may soon be reused for another store, which must not receive this store's answer.
        Framework?.Listener = null;
        Framework = null;
        StoreTemplate = null;
        IsItemLoadComplete = false;
        m_items.Clear();
    }
}
