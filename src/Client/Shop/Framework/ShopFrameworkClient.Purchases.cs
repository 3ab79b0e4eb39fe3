using Platform.Store;

namespace MORV.Client;

// Buying, and looking for timed offers. Each callback learns whether the player has it.
public abstract partial class ShopFrameworkClient
{
    public void PurchaseItem(int slot, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(Slots?.ElementAtOrDefault(slot), quantity, onPurchaseFinished);

    public void PurchaseItem(Item? item, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(item, GetCatalogEntry(item), quantity, onPurchaseFinished);

    public void PurchaseItem(string bundleSKU, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(GetCatalogEntry(bundleSKU), quantity, onPurchaseFinished);

    public void PurchaseItem(CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(null, entry, quantity, onPurchaseFinished);

    /// <summary>Of a store that needn't be open. The search for offers has left the last store open that it looked into.</summary>
    public void PurchaseItem(int storeID, CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished)
    {
        if (ActiveStore is { } open && open.TID != storeID)
        {
            if (entry is not { IsTimedOffer: true })
            {
                onPurchaseFinished?.Invoke(false);
                return;
            }
            CloseShop();
        }
        ActiveStore ??= LoadAsset<StoreTemplate>(storeID);
        ActiveConfig ??= ActiveStore?.GetActiveConfiguration(ReqsProcessor);
        PurchaseItem(null, entry, quantity, onPurchaseFinished);
    }

    /// <summary>Looks through stores for timed offers, and starts the clocks of those that it finds.</summary>
    public void CheckForOffers(int howManyToRetrieve, IEnumerable<int>? shopIDsToSearch)
    {
        List<int> shopIDs = [.. shopIDsToSearch ?? []];
        if (howManyToRetrieve < 1 || shopIDs.Count == 0)
        {
            Listener?.OnOffersRetrieved(null);
            return;
        }

        List<TimedOffer> offers =
            [.. shopIDs.SelectMany(FindOffers).OrderByDescending(offer => offer.OfferEntry.m_priority).Take(howManyToRetrieve)];
        SetOfferStartTimes(offers.Select(offer => offer.OfferEntry));
        foreach (var offer in offers)
        {
            offer.ExpirationDate =
                offer.OfferEntry.m_duration!.CalculateExpiration(GetOfferStartTime(offer.OfferEntry.m_bundleSKU) ?? UtcNow);
        }
        if (offers.Count > 0)
        {
            ShopVadivEdaService.Instance?.TriggerLimitedTimeOffers(
                offers.Select(offer => new KeyValuePair<int, string>(offer.ShopID, offer.OfferEntry.m_bundleSKU)),
                response => SetOfferStartTimes(response?.m_startTimes));
        }
        Listener?.OnOffersRetrieved(offers);
    }

    /// <summary>Has the player buy it, whatever that takes.</summary>
    protected abstract void StartPurchase(Item item, int quantity, Action<bool> onPurchaseFinished);

    /// <param name="item">Null: that of the entry.</param>
    /// <param name="entry">Null: the item stands in no store, and its own price counts.</param>
    private void PurchaseItem(Item? item, CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished)
    {
        if ((entry is not null && CanPurchase(entry, quantity) != CanPurchaseResult.PurchaseAllowed)
            || (item ?? GetBundleItemFromStoreCatalog(entry)) is not { } bundle)
        {
            onPurchaseFinished?.Invoke(false);
            return;
        }
        if (entry is not null)
        {
            var catalogID = ActiveCatalog?.TID
                ?? (ActiveConfig ??= ActiveStore?.GetActiveConfiguration(ReqsProcessor))?.m_catalogDefinitionID ?? tid.NULL;
            if (tid.IsNull(catalogID))
            {
                onPurchaseFinished?.Invoke(false);
                return;
            }
            bundle.CustomPriceCalculator = new CatalogEntryPriceCalculator(catalogID, entry, this);
        }
        StartPurchase(bundle, entry, quantity, onPurchaseFinished);
    }

    private void StartPurchase(Item item, CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished)
    {
        // A second click on what can be had only so often would be refused by the service.
        if (IsLimited(entry) && Purchasing.IsBuying(item.Sku))
        {
            onPurchaseFinished?.Invoke(false);
            return;
        }
        var priceCalculator = item.CustomPriceCalculator;
        StartPurchase(item, quantity, success =>
        {
            if (success)
                TrackPurchase(item.Sku, entry, quantity);
            onPurchaseFinished?.Invoke(success);
            if (item.CustomPriceCalculator == priceCalculator)
                item.CustomPriceCalculator = null;
        });
    }

    private static bool IsLimited(CatalogEntry? entry) => entry is not null && (entry.m_purchaseLimit > 0 || entry.PeriodicityLimits.HasAny);

    private List<TimedOffer> FindOffers(int shopID)
    {
        CloseShop();
        ActiveStore = LoadAsset<StoreTemplate>(shopID);
        ActiveConfig = ActiveStore?.GetActiveConfiguration(ReqsProcessor);
        ActiveCatalog = LoadAsset<CatalogDefinitionTemplate>(ActiveConfig?.m_catalogDefinitionID ?? tid.NULL);
        return
        [
            .. (ActiveCatalog?.Contents ?? [])
                .Where(entry => entry.IsTimedOffer && CanPurchase(entry, 1) == CanPurchaseResult.PurchaseAllowed)
                .Select(entry => new TimedOffer { ShopID = shopID, OfferEntry = entry }),
        ];
    }
}

/// <summary>Prices an item by the entry of the store that it is bought from.</summary>
public sealed class CatalogEntryPriceCalculator(int catalogDefinitionID, CatalogEntry? entry, ShopFramework? shopFramework)
    : Item.IBundlePriceCalculator
{
    public decimal? CalculateSalePrice(Item? item) =>
        item is not null && shopFramework?.GetPurchaseCost(entry) is [var price, ..] ? price.m_currentPrice : null;

    public ItemCreateParams ConstructItemParams()
    {
        var createParams = new ItemCreateParams();
        createParams.SetCatalogDefinitionID(catalogDefinitionID);
        return createParams;
    }
}
