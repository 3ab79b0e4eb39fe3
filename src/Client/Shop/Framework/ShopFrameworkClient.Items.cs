using System.Globalization;
using Platform.Store;

namespace MORV.Client;

// The platform can only sell items from its own catalogue, so each entry of a store is turned into one.
public abstract partial class ShopFrameworkClient
{
    /// <inheritdoc cref="GetBundleItemFromStoreCatalog(CatalogEntry, ItemDefinitionTemplate)"/>
    public Item? GetBundleItemFromStoreCatalog(CatalogEntry? entry) =>
        GetBundleItemFromStoreCatalog(entry, LoadAsset<ItemDefinitionTemplate>(entry?.GameItemID ?? tid.NULL));

    /// <summary>Creates the item when it's first needed. Returns null if the entry has no SKU.</summary>
    public static Item? GetBundleItemFromStoreCatalog(CatalogEntry? entry, ItemDefinitionTemplate? item)
    {
        if (entry is not { BundleSKU: { Length: > 0 } bundleSKU })
            return null;
        var bundle = Catalog.Instance.GetItem(bundleSKU);
        if (bundle is { ManagedByClient: true })
            return bundle;

        if (bundle is null)
        {
            bundle = new Item
            {
                Sku = bundleSKU,
                Available = Item.Availability.Available,
                Currency = Platform.Accounting.TenderType.Basic,
            };
            Catalog.Instance.AddItem(bundle);
        }
        Fill(bundle, entry, item);
        return bundle;
    }

    private static void Fill(Item bundle, CatalogEntry entry, ItemDefinitionTemplate? item)
    {
        var appID = ClientConfig.Instance.Get(ClientConfig.APP_ID);
        var currency = entry.CurrencyTypes.FirstOrDefault() ?? PricingInfo.FREE;
        float sale = entry.CostPerPurchase.FirstOrDefault(), original = entry.OriginalPrices.FirstOrDefault();

        bundle.Title = entry.GenerateBundleName(appID);
        bundle.Tags = item?.Tags is [_, ..] tags ? [.. tags] : null;

        // A free item is paid for with 0 of the game's first currency.
        bundle.CurrencyType = PricingInfo.IsFreeCurrency(currency) ? $"ZL-{appID}-BASIC-1" : currency;
        bundle.SetSale(sale.ToString("0", CultureInfo.InvariantCulture));
        bundle.SetCost(Math.Max(sale, original).ToString("0", CultureInfo.InvariantCulture));
        bundle.Products =
            [new() { Quantity = entry.Quantity, ItemId = item?.ProductID ?? "", Price = bundle.GetCurrentSalePrice() }];
        bundle.SetClientManaged();
    }
}
