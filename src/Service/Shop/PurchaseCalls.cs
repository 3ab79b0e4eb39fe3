using SQLite;
using static MORV.Shared.VadivEdaServiceErrorCode;

namespace MORV.Service;

/// <summary>The calls that sell things. Prices and contents always come from the design data, whatever the request says.</summary>
[Api(VADIV_EDA_API)]
internal sealed class PurchaseCalls(Call call)
{
    private const int MAX_AT_ONCE = MORVConsts.COUNT_EXCEEDED_LIMIT;

    private GameSession Session => call.Session;

    public MORVVadivEdaResponse PurchaseProduct(PurchaseProductRequest asked)
    {
        Refusal.Unless(asked.IsValid, InvalidRequest);
        if (MarketingOffers.Of(Session)?.Find(asked.m_bundleSKU) is { } offer)
            BuyMarketingOffer(offer, asked);
        else if (asked.CustomData is OfferBundleRequestData picks)
            BuyOfferBundle(picks, asked);
        else
            BuyEntry(asked);
        call.Changes.SendStoreData();
        return new();
    }

    private void BuyEntry(PurchaseProductRequest asked)
    {
        foreach (var storeID in Session.ShopSettings.AllStoreTIDs.Append(Session.ShopSettings.VipStoreTemplateTID).Distinct())
        {
            if (ServiceShop.TryOpen(call, storeID, out _) is { } shop && shop.FindOnSale(asked.m_bundleSKU) is { } entry)
            {
                var times = TimesOf(entry.Quantity, asked);
                Sell(shop, entry, times, asked);
                CreateContext(entry, asked).Grant(asked.m_productID, int.CreateSaturating((long)entry.Quantity * times));
                GrantVipPoints(shop.Catalog, entry, asked);
                return;
            }
        }
        throw new Refusal(BundleNotFound);
    }

    private void BuyOfferBundle(OfferBundleRequestData picked, PurchaseProductRequest asked)
    {
        var shop = new ServiceShop(call);
        var (bundle, choices) = OfferCalls.ChoicesOf(shop, picked.OfferBundleTemplateID)
            ?? throw new Refusal(ShopServiceErrorCode.LoadOfferBundleFailed);
        Refusal.Unless(bundle.BundleSKU == asked.m_bundleSKU && choices.Count == picked.OfferBundleSelections!.Count, InvalidRequest);
        List<CatalogEntry> picks =
        [
            .. choices.Zip(picked.OfferBundleSelections, (offered, pick) =>
                offered.Find(entry => entry.BundleSKU == pick.BundleSKU) ?? throw new Refusal(InvalidRequest)),
        ];

        var times = TimesOf(bundle.Quantity, asked);
        foreach (var same in picks.GroupBy(entry => entry))
            Refusal.Unless(shop.CanPurchase(same.Key, same.Count() * times) == CanPurchaseResult.PurchaseAllowed, PurchaseDenied);
        Sell(shop, bundle, times, asked);
        picks.ForEach(entry => shop.TrackPurchase(entry.BundleSKU, entry, times));

        var creator = Session.ItemFactory.GetCreator<OfferBundleCreator>(asked.m_productID) ?? throw new Refusal(CreateProductFailed);
        creator.Grant(CreateContext(bundle, asked),
            picks.Select(entry => new OfferBundleSelection(entry.Quantity, entry.BundleSKU, ProductOf(shop, entry))), times);
        var template = shop.LoadAsset<OfferBundleTemplate>(picked.OfferBundleTemplateID)!;
        GrantVipPoints(shop.LoadAsset<CatalogDefinitionTemplate>(template.CatalogDefinitionID), bundle, asked);
    }

    /// <summary>Grants the VIP points of the catalogue for each item bought. Free items earn none.</summary>
    private void GrantVipPoints(CatalogDefinitionTemplate? catalog, CatalogEntry entry, PurchaseProductRequest asked)
    {
        if (catalog is not MORVCatalogDefinitionTemplate { VipPoints: > 0 and var points } || entry.CurrencyTypes.All(PricingInfo.IsFreeCurrency))
            return;
        var total = int.CreateSaturating((long)points * asked.m_quantity);
        call.Changes.Grant([new(AccountingHelpers.VIP_XP_SKU, total)], AccountingHelpers.VIP_POINTS);
    }

    /// <summary>
    /// Sells an offer of several products, each of which is requested separately. The first request charges the full price and grants them
    /// all, so that players have all they paid for even if the purchase is interrupted. The other requests are only confirmed.
    /// </summary>
    private void BuyMarketingOffer(MarketingOffer offer, PurchaseProductRequest asked)
    {
        var product = offer.m_products.Find(product => product.ID == asked.m_productID) ?? throw new Refusal(InvalidRequest);
        var begun = call.Database.Find<BegunPurchaseRow>(call.Account.ProfileID);
        if (begun?.TransRefNum == asked.m_transRefNum && begun.BundleSKU == offer.m_bundleSKU && begun.Take(product.ID))
        {
            call.Database.InsertOrReplace(begun);
            return;
        }

        var times = TimesOf(product.Amount, asked);
        Refusal.Unless(MarketingOffers.GrantedTo(call.Transaction, call.Account).Exists(row => row.BundleSKU == offer.m_bundleSKU), PurchaseDenied);
        Refusal.Unless(Session.GetPurchaseCount(offer.m_bundleSKU) + times <= offer.m_purchasable, PurchaseDenied);
        Pay([new(offer.m_price, offer.m_currencyType)], times);
        for (var i = 0; i < times; i++)
            Session.TrackPurchase(offer.m_bundleSKU, tid.NULL, call.UtcNow, 1);
        CreateContext(null, asked).Grant(offer.m_products, times);
        call.Database.InsertOrReplace(new BegunPurchaseRow
        {
            Profile = call.Account.ProfileID,
            TransRefNum = asked.m_transRefNum,
            BundleSKU = offer.m_bundleSKU,
            ProductsLeft = string.Join('\n', offer.m_products.Where(other => other != product).Select(other => other.ID)),
        });
    }

    private void Sell(ServiceShop shop, CatalogEntry entry, int times, PurchaseProductRequest asked)
    {
        Refusal.Unless(asked.m_productID == ProductOf(shop, entry), InvalidRequest);
        Refusal.Unless(shop.CanPurchase(entry, times) == CanPurchaseResult.PurchaseAllowed, PurchaseDenied);

        // Only one can be bought at a time if the price changes with each purchase.
        Refusal.Unless(times == 1 || !entry.HasChangingPrice, InvalidRequest);
        Pay(shop.GetPurchaseCost(entry)!, times);
        shop.TrackPurchase(entry.BundleSKU, entry, times);
    }

    /// <summary>Charges the price. The game has already deducted the first currency itself, but leaves the others to the answer.</summary>
    private void Pay(IReadOnlyList<PricingInfo> prices, int times)
    {
        foreach (var (place, price) in prices.Index())
        {
            if (price.IsFree)
                continue;
            Refusal.Unless(price.For(times) <= int.MaxValue, InsufficientFunds);
            var cost = new SKUAmount(price.m_currencyID, (int)price.For(times));
            Refusal.IfError(place == 0
                ? call.Changes.ChargePaid(cost, AccountingHelpers.STORE_PURCHASE)
                : call.Changes.Charge([cost], AccountingHelpers.STORE_PURCHASE));
        }
    }

    /// <summary>Returns how many purchases a request is for. It counts products, of which each purchase gives <paramref name="quantity"/>.</summary>
    private static int TimesOf(int quantity, PurchaseProductRequest asked)
    {
        Refusal.Unless(quantity > 0 && asked.m_quantity % quantity == 0 && asked.m_quantity / quantity <= MAX_AT_ONCE, InvalidRequest);
        return asked.m_quantity / quantity;
    }

    private static string ProductOf(ServiceShop shop, CatalogEntry entry) =>
        shop.LoadAsset<ItemDefinitionTemplate>(entry.GameItemID)?.ProductID ?? "";

    private GrantContext CreateContext(CatalogEntry? entry, PurchaseProductRequest asked) =>
        new(call.Changes, AccountingHelpers.STORE_PURCHASE, Platform.Accounting.LedgerReason.Purchase)
        {
            TransRefNum = asked.m_transRefNum,
            SourceTID = entry?.GameItemID ?? tid.NULL,
        };
}

internal sealed class PurchaseDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) => transaction.Database.Delete<BegunPurchaseRow>(account.ProfileID);
}

/// <summary>A purchase of several products, some of which haven't been requested yet. A player can have only one of them.</summary>
[Table("begun_purchases")]
internal sealed class BegunPurchaseRow
{
    [PrimaryKey]
    public string Profile { get; set; } = "";

    public string TransRefNum { get; set; } = "";
    public string BundleSKU { get; set; } = "";

    /// <summary>The SKUs of the products that are left, one per line.</summary>
    public string ProductsLeft { get; set; } = "";

    /// <returns>Whether the product was still left.</returns>
    public bool Take(string productID)
    {
        List<string> left = [.. ProductsLeft.Split('\n')];
        var wasLeft = left.Remove(productID);
        ProductsLeft = string.Join('\n', left);
        return wasLeft;
    }
}
