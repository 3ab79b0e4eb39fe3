using Platform.Store;

namespace MORV.Client;

// Commands for the shop's records and offers, and for purchases without the shop.
public sealed partial class CSRCommands
{
    private const string SHOP_FRAMEWORK = "ShopFramework";

    /// <summary>A client without a listener.</summary>
    private static MORVShopFrameworkClient Shop => new();

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Clear all populated shop slots, forcing them to re-populate")]
    private void ShopClearAllSlots([CSRParameterTID(typeof(StoreTemplate))] int storeID = tid.NULL) => Shop.CSRClearAllSlots(storeID);

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Reset the purchase count for items")]
    private void ShopResetItemPurchaseCount([CSRParameterTID(typeof(ItemDefinitionTemplate))] int gameItemID) =>
        Shop.CSRResetItemPurchaseCount(gameItemID);

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Reset the cooldown for limited-time offers")]
    private void ShopResetOfferCooldown(string bundleSKU) => Shop.CSRResetOfferCooldown(bundleSKU);

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Reset the cooldown for purchasing bundles")]
    private void ShopResetPurchaseCooldown(string bundleSKU) => Shop.CSRResetPurchaseCooldown(bundleSKU);

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Reset the purchase count for bundles")]
    private void ShopResetPurchaseCount(string bundleSKU) => Shop.CSRResetPurchaseCount(bundleSKU);

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Clear all Refresh stats for a shop")]
    private void ShopResetRefresh([CSRParameterTID(typeof(StoreTemplate))] int storeID = tid.NULL) => Shop.CSRResetRefresh(storeID);

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Clear the cooldown timer for a shop's Auto-Refresh")]
    private void ShopResetRefreshCooldown([CSRParameterTID(typeof(StoreTemplate))] int storeID = tid.NULL) =>
        Shop.CSRResetRefreshCooldown(storeID);

    [CSRCommand(m_category = SHOP_FRAMEWORK, m_description = "Clear the counter for a shop's Manual Refresh")]
    private void ShopResetRefreshCounter([CSRParameterTID(typeof(StoreTemplate))] int storeID = tid.NULL) =>
        Shop.CSRResetRefreshCounter(storeID);

    [CSRCommand(m_category = "VadivEda", m_description = "PurchaseSku: Starts the purchasing flow for a sku.")]
    private void PurchaseSku(string? sku = null, int quantity = 1)
    {
        CSR.SubSys.Status($"CSR about to try to purchase SKU: {sku}");
        Purchasing.Purchase(sku ?? "", quantity, "CSR", gameDetails: null, answer => CSR.SubSys.Status($"{answer}"));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Offer Test")]
    private void OfferTest(int storeTID, string sku)
    {
        // The offer manager drops its own client once all offers have been shown.
        var framework = OfferManager.Instance.CSRFramework ?? Shop;
        var store = AssetCacher.Instance.CacheAsset<StoreTemplate>(storeTID)?.GetActiveConfiguration(framework.ReqsProcessor);
        var catalog = AssetCacher.Instance.CacheAsset<CatalogDefinitionTemplate>(store?.CatalogDefinitionID ?? tid.NULL);
        if (catalog?.GetCatalogEntry(sku) is { } entry)
            new OfferPopupInitData(new TimedOffer { ShopID = storeTID, OfferEntry = entry }, storeItem: null, framework).OpenOffer();
    }
}
