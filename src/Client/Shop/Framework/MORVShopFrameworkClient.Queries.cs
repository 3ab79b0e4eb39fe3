namespace MORV.Client;

// Queries about any store, without opening it on a screen. They use the design data and the player's records, and don't ask a service.
public sealed partial class MORVShopFrameworkClient
{
    /// <returns>Whether the list should hold the entry.</returns>
    public delegate bool AllItemFilter(MORVShopFrameworkClient framework, CatalogEntry entry);

    [PublicAPI]
    public static bool CanRefreshAuto(int storeID) => FindOpenStore(storeID) is { } shop && ((ShopFramework)shop).CanRefreshAuto();

    public static bool HasPurchasableFreeItem(int storeID) =>
        FindOpenStore(storeID) is { } shop && shop.ActiveCatalog!.Contents.Any(entry => IsPurchasable(shop, entry) && IsFree(shop, entry));

    /// <summary>Whether the store has an offer that has begun, can be bought, and hasn't been looked at.</summary>
    public static bool HasUnseenTimedOffer(int storeID) =>
        PlayerDataManager.HasInstance && FindOpenStore(storeID) is { } shop && shop.ActiveCatalog!.Contents.Any(entry =>
            IsPurchasable(shop, entry) && shop.Session.IsTimedOffer(entry.BundleSKU)
            && !PlayerDataManager.Instance.IsOfferSeen(entry.BundleSKU));

    /// <summary>Appends everything that is sold in any store of any shop. What two stores sell is added twice.</summary>
    [PublicAPI]
    public static void AllItems(ICollection<CatalogEntry> catalogEntries) => AllItemsWithFilter(catalogEntries, null);

    /// <inheritdoc cref="AllItems"/>
    public static void AllItemsWithFilter(ICollection<CatalogEntry> catalogEntries, AllItemFilter? filterPredicate)
    {
        foreach (var storeTID in GameManager.Session.ShopSettings.AllStoreTIDs)
            AllItemsFromStoreWithFilter(catalogEntries, storeTID, filterPredicate);
    }

    /// <param name="ignoreCanPurchase">Whether to include what can't be bought now.</param>
    public static void AllFreeItems(ICollection<CatalogEntry> catalogEntries, bool ignoreCanPurchase) =>
        AllItemsWithFilter(catalogEntries, (shop, entry) => IsFree(shop, entry) && (ignoreCanPurchase || IsPurchasable(shop, entry)));

    public static void AllItemsFromStoreWithFilter(
        ICollection<CatalogEntry> catalogEntries, int storeTID, AllItemFilter? filterPredicate)
    {
        if (FindOpenStore(storeTID) is not { } shop)
            return;
        foreach (var entry in shop.ActiveCatalog!.Contents.Where(entry => filterPredicate is null || filterPredicate(shop, entry)))
            catalogEntries.Add(entry);
    }

    /// <summary>Returns what the VIP store has for a level, or null if it has nothing.</summary>
    public static CatalogEntry? GetVIPCatalogEntry(int level) =>
        FindOpenStore(GameManager.Session.ShopSettings.VipStoreTemplateTID)?.ActiveCatalog!.Contents.ElementAtOrDefault(level);

    /// <summary>Returns null if there is no such store, or if it's closed at present.</summary>
    private static MORVShopFrameworkClient? FindOpenStore(int storeID)
    {
        var shop = new MORVShopFrameworkClient();
        shop.ActiveStore = shop.LoadAsset<MORVStoreTemplate>(storeID);
        shop.ActiveConfig = shop.ActiveStore?.GetActiveConfiguration(shop.ReqsProcessor);
        shop.ActiveCatalog = shop.LoadAsset<CatalogDefinitionTemplate>(shop.ActiveConfig?.CatalogDefinitionID ?? tid.NULL);
        return shop.ActiveCatalog is null ? null : shop;
    }

    private static bool IsPurchasable(MORVShopFrameworkClient shop, CatalogEntry entry) =>
        shop.CanPurchase(entry, 1) == CanPurchaseResult.PurchaseAllowed;

    private static bool IsFree(MORVShopFrameworkClient shop, CatalogEntry entry) => shop.GetPurchaseCost(entry) is [{ IsFree: true }, ..];
}
