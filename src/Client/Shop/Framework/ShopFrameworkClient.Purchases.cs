using Platform.Store;

namespace MORV.Client;

// Buying items, and looking for timed offers. Callbacks of purchases receive whether the player has got the item.
public abstract partial class ShopFrameworkClient
{
    [PublicAPI]
    public void PurchaseItem(int slot, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(Slots?.ElementAtOrDefault(slot), quantity, onPurchaseFinished);

    public void PurchaseItem(Item? item, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(item, GetCatalogEntry(item), quantity, onPurchaseFinished);

    [PublicAPI]
    public void PurchaseItem(string bundleSKU, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(GetCatalogEntry(bundleSKU), quantity, onPurchaseFinished);

    public void PurchaseItem(CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(null, entry, quantity, onPurchaseFinished);

    /// <summary>Buys from a store that needn't be open. If another store is open, the purchase fails.</summary>
    public void PurchaseItem(int storeID, CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished)
    {
        if (ActiveStore is { } open && open.TID != storeID)
        {
            onPurchaseFinished?.Invoke(false);
            return;
        }
        ActiveStore ??= LoadAsset<StoreTemplate>(storeID);
        ActiveConfig ??= ActiveStore?.GetActiveConfiguration(ReqsProcessor);
        PurchaseItem(null, entry, quantity, onPurchaseFinished);
    }

    /// <summary>Searches stores for timed offers. The time of an offer starts to run when it's found.</summary>
    public void CheckForOffers(int howManyToRetrieve, IEnumerable<int>? shopIDsToSearch)
    {
        List<int> shopIDs = [.. shopIDsToSearch ?? []];
        if (howManyToRetrieve < 1 || shopIDs.Count == 0)
        {
            Listener?.OnOffersRetrieved(null);
            return;
        }

        List<TimedOffer> offers =
            [.. shopIDs.SelectMany(FindOffers).OrderByDescending(offer => offer.OfferEntry.Priority).Take(howManyToRetrieve)];
        SetOfferStartTimes(offers.Select(offer => offer.OfferEntry));
        foreach (var offer in offers)
        {
            offer.ExpirationDate =
                offer.OfferEntry.Duration!.CalculateExpiration(GetOfferStartTime(offer.OfferEntry.BundleSKU) ?? UtcNow);
        }
        if (offers.Count > 0)
        {
            ShopVadivEdaService.Instance?.TriggerLimitedTimeOffers(
                offers.Select(offer => new KeyValuePair<int, string>(offer.ShopID, offer.OfferEntry.BundleSKU)),
                response => SetOfferStartTimes(response?.StartTimes));
        }
        Listener?.OnOffersRetrieved(offers);
    }

    /// <param name="item">Null for the one that belongs to the entry.</param>
    /// <param name="entry">Null if the item isn't sold in a store. Its own price then applies.</param>
    public void PurchaseItem(Item? item, CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished)
    {
        if ((entry is not null && CanPurchase(entry, quantity) != CanPurchaseResult.PurchaseAllowed)
            || (item ?? GetBundleItemFromStoreCatalog(entry)) is not { } bundle || IsAlreadyBeingBought(bundle, entry))
        {
            onPurchaseFinished?.Invoke(false);
            return;
        }
        if (entry is not null)
        {
            var catalogID = ActiveCatalog?.TID
                ?? (ActiveConfig ??= ActiveStore?.GetActiveConfiguration(ReqsProcessor))?.CatalogDefinitionID ?? tid.NULL;
            if (tid.IsNull(catalogID))
            {
                onPurchaseFinished?.Invoke(false);
                return;
            }
            bundle.CustomPriceCalculator = new CatalogEntryPriceCalculator(catalogID, entry, this);
        }
        StartPurchase(bundle, entry, quantity, onPurchaseFinished);
    }

    /// <summary>Starts a purchase without checking whether it is allowed, and records it if it succeeds.</summary>
    public void StartPurchase(Item item, CatalogEntry? entry, int quantity, Action<bool>? onPurchaseFinished)
    {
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

    /// <summary>Carries out the purchase, including everything that the player is asked or shown.</summary>
    protected abstract void StartPurchase(Item item, int quantity, Action<bool> onPurchaseFinished);

    /// <summary>Whether the service would refuse a second click: a purchase of this item, which has a limit or a cooldown, is under way.</summary>
    private static bool IsAlreadyBeingBought(Item item, CatalogEntry? entry) =>
        entry is not null && (entry.PurchaseLimit > 0 || entry.CooldownTime > 0 || entry.PeriodicityLimits.HasAny)
            && Purchasing.IsBuying(item.Sku);

    private List<TimedOffer> FindOffers(int shopID)
    {
        CloseShop();
        ActiveStore = LoadAsset<StoreTemplate>(shopID);
        ActiveConfig = ActiveStore?.GetActiveConfiguration(ReqsProcessor);
        ActiveCatalog = LoadAsset<CatalogDefinitionTemplate>(ActiveConfig?.CatalogDefinitionID ?? tid.NULL);
        return
        [
            .. (ActiveCatalog?.Contents ?? [])
                .Where(entry => entry.IsTimedOffer && CanPurchase(entry, 1) == CanPurchaseResult.PurchaseAllowed)
                .Select(entry => new TimedOffer { ShopID = shopID, OfferEntry = entry }),
        ];
    }
}

/// <summary>Takes an item's price from the store entry through which it's bought.</summary>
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
