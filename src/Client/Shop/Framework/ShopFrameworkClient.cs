using Platform.Store;

namespace MORV.Client;

/// <summary>One store from the point of view of a screen. It's opened, filled and refreshed by the service, which chooses its content.</summary>
public abstract partial class ShopFrameworkClient(IShopFrameworkListener? listener) : ShopFramework(GameManager.Session)
{
    /// <summary>The class of the clients that <see cref="CreateShopFramework"/> creates.</summary>
    [PublicAPI] public static Type FrameworkType => typeof(MORVShopFrameworkClient);

    /// <summary>The catalogue of the open store. Null if none is open.</summary>
    public CatalogDefinitionTemplate? ActiveCatalog { get; set; }

    public IShopFrameworkListener? Listener { get; set; } = listener;

    /// <summary>Null if the store hasn't been filled. An entry is null if the catalogue doesn't know what the service has put there.</summary>
    public IReadOnlyList<CatalogEntry?>? Slots { get; set; }

    /// <summary>The details of a refresh that are sent to analytics.</summary>
    protected virtual Newtonsoft.Json.Linq.JObject? GameDetailsForRefresh => null;

    /// <summary>The source of a refresh in the ledger. If null, the store's id is used.</summary>
    protected virtual string? SourceForRefresh => null;

    private bool IsOpen => ActiveStore is not null && ActiveConfig is not null && ActiveCatalog is not null;

    public static ShopFrameworkClient CreateShopFramework(IShopFrameworkListener? listener) => new MORVShopFrameworkClient(listener);

    /// <param name="shopType">The name of the store's file, without its folders.</param>
    [PublicAPI]
    public void OpenShop(string shopType) => OpenShop(AssetFactory.Instance.FindIDByObjectName(shopType));

    public void OpenShop(int shopID)
    {
        if (tid.IsNull(shopID))
        {
            Listener?.OnShopOpened(null);
            return;
        }
        CloseShop();
        if (ShopVadivEdaService.Instance is { } service)
            service.OpenShop(shopID, response => HandleOpenShopResponse(shopID, response));
    }

    /// <summary>Fills the store. The callback receives the number of slots.</summary>
    public void PopulateShop(Action<int>? onPopulateFinished = null)
    {
        if (!IsOpen)
        {
            onPopulateFinished?.Invoke(0);
            return;
        }
        if (ActiveStore!.StoreType == StoreTemplate.LayoutType.Offers)
        {
            PopulateOffers(onPopulateFinished, 0);
            return;
        }
        var catalog = ActiveCatalog;
        ShopVadivEdaService.Instance?.PopulateShop(
            ActiveStore.TID, response => HandlePopulateShopResponse(response, catalog, onPopulateFinished));
    }

    /// <param name="manual">Whether the player pays for the refresh. Otherwise it must be due.</param>
    public void RefreshShop(bool manual)
    {
        if (ActiveStore is not { } store || !(manual ? CanRefreshManual(ignoreCost: false) : CanRefreshAuto()))
        {
            Listener?.OnShopRefreshed(null);
            return;
        }
        ShopVadivEdaService.Instance?.RefreshShop(store.TID, manual, response =>
        {
            if (response is null)
            {
                Listener?.OnShopRefreshed(null);
                return;
            }
            if (manual)
                PayRefresh(store.TID);
            ResetAllActiveBundlePurchaseCounts();

            // Applied now, because answers to other calls that arrive before the store is filled are newer.
            ShopHelpers.DoCommonRefreshShopResponse(response);
            Slots = null;
            PopulateShop(_ => Listener?.OnShopRefreshed(response));
        });
    }

    public virtual void CloseShop()
    {
        ActiveCatalog = null;
        Slots = null;
        ActiveConfig = null;
        ActiveStore = null;
    }

    public CatalogEntry? GetCatalogEntry(string? bundleSKU)
    {
        ActiveCatalog ??= LoadAsset<CatalogDefinitionTemplate>(ActiveConfig?.CatalogDefinitionID ?? tid.NULL);
        return ActiveCatalog?.GetCatalogEntry(bundleSKU);
    }

    public CatalogEntry? GetCatalogEntry(Item? item) => item is null ? null : GetCatalogEntry(item.Sku);

    [PublicAPI]
    public CanPurchaseResult CanPurchase(int slot, int quantity) =>
        slot < 0 || slot >= (Slots?.Count ?? 0) ? CanPurchaseResult.InvalidSlot : CanPurchase(Slots![slot], quantity);

    [PublicAPI]
    public CanPurchaseResult CanPurchase(Item? item, int quantity) =>
        item is null ? CanPurchaseResult.InvalidItem : CanPurchase(GetCatalogEntry(item), quantity);

    [PublicAPI]
    public CanPurchaseResult CanPurchase(string bundleSKU, int quantity) => CanPurchase(GetCatalogEntry(bundleSKU), quantity);

    [PublicAPI]
    public IReadOnlyList<PricingInfo>? GetPurchaseCost(int slot) => GetPurchaseCost(Slots?.ElementAtOrDefault(slot));

    public IReadOnlyList<PricingInfo>? GetPurchaseCost(Item? item) => GetPurchaseCost(GetCatalogEntry(item));

    public IReadOnlyList<PricingInfo>? GetPurchaseCost(string bundleSKU) => GetPurchaseCost(GetCatalogEntry(bundleSKU));

    private void HandleOpenShopResponse(int shopID, OpenShopResponse? response)
    {
        CloseShop();
        ActiveStore = LoadAsset<StoreTemplate>(shopID);
        if (ActiveStore is not null)
        {
            ActiveConfig = response?.Config;
            ActiveCatalog = LoadAsset<CatalogDefinitionTemplate>(ActiveConfig?.CatalogDefinitionID ?? tid.NULL);
        }

        // If a refresh was due, the service has made it by now. This can only be checked before the listener applies the answer's records.
        if (ActiveCatalog is null)
            Listener?.OnShopOpened(null);
        else if (CanRefreshAuto())
            ResetAllActiveBundlePurchaseCounts(() => Listener?.OnShopOpened(response));
        else
            Listener?.OnShopOpened(response);
    }

    /// <param name="catalog">The catalogue that was open when the request was sent.</param>
    private void HandlePopulateShopResponse(
        PopulateShopResponse? response, CatalogDefinitionTemplate? catalog, Action<int>? onPopulateFinished)
    {
        Listener?.OnShopPopulated(response);
        Slots = catalog is not null && catalog == ActiveCatalog ? response?.m_slots?.ConvertAll(GetCatalogEntry) : null;
        PopulateSlots();
        var count = Slots?.Count ?? 0;
        if (ActiveStore is { IncludeOffers: true })
            PopulateOffers(onPopulateFinished, count);
        else
            onPopulateFinished?.Invoke(count);
    }

    private void PopulateSlots()
    {
        SetOfferStartTimes(Slots);
        foreach (var (slot, entry) in (Slots ?? []).Index())
        {
            if (entry is null)
                continue;
            var item = LoadAsset<ItemDefinitionTemplate>(entry.GameItemID);
            if (item is null && !tid.IsNull(entry.GameItemID))
                continue;
            if (GetBundleItemFromStoreCatalog(entry, item) is { } sku)
                Listener?.OnPopulateItem(sku, entry, item, slot);
        }
    }

    /// <summary>Adds the offers of the platform's catalogue that haven't expired.</summary>
    private void PopulateOffers(Action<int>? onPopulateFinished, int nextSlot)
    {
        var now = UtcNow;
        var most = ActiveConfig?.NumSlotsAvailable is >= 1 and var count ? count : int.MaxValue;
        foreach (var offer in Catalog.Instance.GetAllItems().Where(item => item.PublicRelId != ""
            && item.Available == Item.Availability.Available && !(item.Offer && item.Purchasable < 1) && now < item.ExpireTime.TryParseUTC()))
        {
            if (nextSlot >= most)
                break;
            if (Listener is not null)
                Listener.OnPopulateOffer(offer, nextSlot++);
        }
        onPopulateFinished?.Invoke(nextSlot);
    }

    /// <summary>The service has deducted the price, and leaves it to the game to do the same.</summary>
    private void PayRefresh(int storeID)
    {
        var price = GetRefreshCost();
        if (!price.IsFree && Session.Exchange.GetCurrency(price.m_currencyID) is { } currency)
        {
            var creator = Session.ItemFactory.GetCreator(price.m_currencyID);
            var source = string.IsNullOrWhiteSpace(SourceForRefresh) ? $"Refresh{storeID}" : SourceForRefresh;
            currency.Subtract(price.m_currentPrice, new(Platform.Accounting.LedgerReason.Purchase, (int)price.m_currentPrice,
                creator?.ID ?? 0, Platform.Accounting.PurchaseInfo.CreateNewTransactionRefNum(), source, GameDetailsForRefresh, creator?.ItemType));
        }
        IncrementRefreshCounter(storeID);
    }
}
