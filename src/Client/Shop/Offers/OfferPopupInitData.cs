using Platform.Store;

namespace MORV.Client;

/// <summary>An offer that the player has: either a timed offer of a store, or one from the platform's catalogue.</summary>
public sealed class OfferPopupInitData : IFindUILocation, IOffer
{
    /// <param name="onItemPurchased">Receives whether the player has bought the offer.</param>
    public OfferPopupInitData(Item? storeItem, MORVShopFrameworkClient? framework, Action<bool>? onItemPurchased)
    {
        StoreItem = storeItem;
        Framework = framework;
        OnItemPurchased = onItemPurchased;
    }

    public OfferPopupInitData(TimedOffer timedOffer, Item? storeItem, MORVShopFrameworkClient? framework)
    {
        TimedOffer = timedOffer;
        StoreItem = storeItem;
        Framework = framework;
    }

    /// <summary>Null if the offer doesn't belong to a store.</summary>
    public TimedOffer? TimedOffer { get; }

    public Item? StoreItem { get; }

    /// <summary>The client through which the offer is bought.</summary>
    public MORVShopFrameworkClient? Framework { get; }

    public Action<bool>? OnItemPurchased { get; }

    public string OfferSKU => TimedOffer?.OfferEntry.BundleSKU ?? StoreItem?.Sku ?? "";

    /// <summary>0 if the offer doesn't belong to a store.</summary>
    [PublicAPI] public int OfferStoreTID => TimedOffer?.ShopID ?? tid.NULL;

    /// <summary>Whether the offer hasn't expired, isn't sold out, and the player still meets its requirements.</summary>
    public bool IsAvailable() => !ShopHelpers.IsOfferExpired(this)
        && !GetShopItem().ReachedPurchaseLimit() && (TimedOffer is null || Framework?.CanEverPurchase(TimedOffer.OfferEntry) != false);

    public bool IsOfferSeen() => PlayerDataManager.Instance.IsOfferSeen(OfferSKU);

    public void DismissOffer() => PlayerDataManager.Instance.MarkOfferSeen(OfferSKU, queueUpdate: true);

    /// <summary>Opens the offer's own screen, and the store to which it belongs.</summary>
    /// <returns>Null if the offer can't be shown now.</returns>
    public OfferPopupUI? OpenOffer()
    {
        if (TimedOffer is not null)
            Framework?.OpenShop(TimedOffer.ShopID);
        return OfferPopupUI.OpenUI(this);
    }

    void IOffer.OpenOffer() => OpenOffer();

    /// <param name="additionalCompleteCall">Called last, with whether the player has bought the offer.</param>
    public void PurchaseOffer(int count, Action<bool>? additionalCompleteCall)
    {
        OfferManager.WaitForRewardScreen = true;
        if (Framework is null)
            OnPurchased(false);
        else if (TimedOffer is not null)
            Framework.PurchaseItem(TimedOffer.ShopID, TimedOffer.OfferEntry, count, OnPurchased);
        else
            Framework.PurchaseItem(StoreItem, count, OnPurchased);

        void OnPurchased(bool success) => PurchaseComplete(success, additionalCompleteCall);
    }

    public void PurchaseComplete(bool success, Action<bool>? additionalCompleteCall)
    {
        OfferManager.Instance.OnPurchaseComplete(success);
        OnItemPurchased?.Invoke(success);
        additionalCompleteCall?.Invoke(success);
    }

    public MORVShopItem GetShopItem()
    {
        var entry = TimedOffer?.OfferEntry
            ?? Session.ShopSettings.GetCatalogFromItem(Session.Loader, StoreItem?.Sku)?.GetCatalogEntry(StoreItem?.Sku);
        var item = Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(entry?.GameItemID ?? tid.NULL);
        return new(StoreItem ?? ShopFrameworkClient.GetBundleItemFromStoreCatalog(entry, item), entry, item);
    }

    public IReadOnlyList<PricingInfo>? GetPurchaseCost() =>
        TimedOffer is null ? Framework?.GetPurchaseCost(OfferSKU) : Framework?.GetPurchaseCost(TimedOffer.OfferEntry);

    public DateTime GetExpireTime() => TimedOffer?.ExpirationDate ?? StoreItem?.ExpireTime.TryParseUTC() ?? TimeHelpers.EPOCH_START;

    /// <summary>Whether the offer hasn't expired and contains this product.</summary>
    public bool HasProduct(string productID) =>
        ShopHelpers.GetQuantityTextOfCurrencyInShopItem(GetShopItem(), productID) is not null && !ShopHelpers.IsOfferExpired(this);

    // As a place where items can be found, an offer is treated as a whole, so the location data is ignored.

    /// <summary>Returns the sprite of the offer's only product, or 0 if it has several.</summary>
    public int GetFindUISprite(string? locationData, FindLocationTypes locationType) =>
        GetShopItem().Item is { Products: [var product] }
            ? AccountingHelpers.GetDisplayInfos(Session, new SKUAmount(product.ItemId, product.Quantity))
                .OfType<MORVDisplayInfo>().FirstOrDefault()?.SpriteTID ?? tid.NULL
            : tid.NULL;

    public LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) => GetShopItem().GetShopName();

    public void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler)
    {
        OpenOffer();
        completeHandler?.Invoke();
    }

    public IReadOnlyList<PricingInfo>? GetPricingDatas(string? locationData, FindLocationTypes locationType) => GetPurchaseCost();

    public bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => true;

    public LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) => null;
}
