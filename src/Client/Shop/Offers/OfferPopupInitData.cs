using Platform.Store;

namespace MORV.Client;

/// <summary>One offer that the player has: a timed one of a store, or one of the platform's catalogue.</summary>
public sealed class OfferPopupInitData
{
    /// <param name="onItemPurchased">Told whether the player has bought it.</param>
    public OfferPopupInitData(Item? storeItem, MORVShopFrameworkClient? framework, Action<bool>? onItemPurchased) =>
        (StoreItem, Framework, OnItemPurchased) = (storeItem, framework, onItemPurchased);

    public OfferPopupInitData(TimedOffer timedOffer, Item? storeItem, MORVShopFrameworkClient? framework) =>
        (TimedOffer, StoreItem, Framework) = (timedOffer, storeItem, framework);

    /// <summary>Null: it stands in no store.</summary>
    public TimedOffer? TimedOffer { get; }

    public Item? StoreItem { get; }

    /// <summary>Through which it is bought.</summary>
    public MORVShopFrameworkClient? Framework { get; }

    public Action<bool>? OnItemPurchased { get; }

    public string OfferSKU => TimedOffer?.OfferEntry.m_bundleSKU ?? StoreItem?.Sku ?? "";

    /// <summary>0: it stands in no store.</summary>
    public int OfferStoreTID => TimedOffer?.ShopID ?? tid.NULL;

    public bool IsOfferSeen() => PlayerDataManager.Instance.IsOfferSeen(OfferSKU);

    public void DismissOffer() => PlayerDataManager.Instance.MarkOfferSeen(OfferSKU, queueUpdate: true);

    public MORVShopItem GetShopItem()
    {
        var entry = TimedOffer?.OfferEntry
            ?? Session.ShopSettings.GetCatalogFromItem(Session.Loader, StoreItem?.Sku)?.GetCatalogEntry(StoreItem?.Sku);
        var item = Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(entry?.m_gameItemID ?? tid.NULL);
        return new(StoreItem ?? ShopFrameworkClient.GetBundleItemFromStoreCatalog(entry, item), entry, item);
    }

    public IReadOnlyList<PricingInfo>? GetPurchaseCost() =>
        TimedOffer is null ? Framework?.GetPurchaseCost(OfferSKU) : Framework?.GetPurchaseCost(TimedOffer.OfferEntry);

    public DateTime GetExpireTime() => TimedOffer?.ExpirationDate ?? StoreItem?.ExpireTime.TryParseUTC() ?? TimeHelpers.EPOCH_START;
}

/// <summary>Who keeps the offers that the player has now.</summary>
public interface ICurrentOffers : ICoreManager
{
    /// <summary>The first to be shown comes first.</summary>
    IEnumerable<OfferPopupInitData> CurrentOffers { get; }

    /// <summary>Looks for offers, if it is time again.</summary>
    void UpdateCurrentOffers(bool force);

    /// <summary>Shows one of them, or another, up close.</summary>
    void ShowOffer(OfferPopupInitData offer);
}
