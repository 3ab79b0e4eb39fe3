using Platform.Store;

namespace MORV.Client;

/// <summary>The game's own client. It shows the player the result of each purchase, and raises an event whenever the records change.</summary>
public sealed partial class MORVShopFrameworkClient(IShopFrameworkListener? listener = null) : ShopFrameworkClient(listener)
{
    static MORVShopFrameworkClient() => AppStatics.OnReset(() =>
    {
        OnCatalogDataUpdated = null;
        OnStoreTabRefreshed = null;
    });

    /// <summary>Raised when a record of purchases has changed.</summary>
    public static event Action? OnCatalogDataUpdated;

    /// <summary>Raised when a record of refreshes has changed.</summary>
    public static event Action? OnStoreTabRefreshed;

    protected override Newtonsoft.Json.Linq.JObject GameDetailsForRefresh => Session.GetGameDetails();

    protected override string SourceForRefresh => AccountingHelpers.SHOP_REFRESH;

    public override IShopAssetTemplate? LoadAsset(int id) => AssetCacher.ShuttingDown ? null : base.LoadAsset(id);

    public IReadOnlyList<PricingInfo>? GetPurchaseCost(MORVShopItem? item) => GetPurchaseCost(item?.Item);

    public void PurchaseItem(MORVShopItem? item, int count, Action<bool>? onPurchaseFinished) =>
        PurchaseItem(item?.Item, count, onPurchaseFinished);

    [PublicAPI]
    public bool MORVItemPurchaseLimitWillBeExceeded(MORVShopItem? shopItem, int quantity) =>
        shopItem?.CatalogEntry is { } entry && ItemPurchaseLimitWillBeExceeded(entry, quantity);

    /// <summary>Returns what the player paid for the last refresh.</summary>
    public PricingInfo GetLastRefreshCost()
    {
        var settings = ActiveConfig?.RefreshSettings ?? new();
        var currency = settings.ManualRefreshCurrencyID;
        var amount = 0;
        if (!PricingInfo.IsFreeCurrency(currency))
        {
            for (var paid = GetVIPAdjustedRefreshCount(ActiveStore?.TID ?? tid.NULL) - 1; paid >= 0; paid--)
            {
                amount = settings.GetRefreshCost(paid);
                if (amount != RefreshSettings.UNAFFORDABLE)
                    break;
            }
        }
        return new(amount, currency);
    }

    /// <summary>Called at each search for offers, to delay the next one. The service has the last word on how long.</summary>
    /// <param name="cooldown">The delay in seconds that applies until the service has answered.</param>
    public void SetOfferCheckCooldown(int cooldown)
    {
        Session.NextOfferCheckTime = UtcNow.AddSeconds(cooldown);
        MORVShopVadivEdaService.Instance?.SetOfferCheckCooldown(response =>
            Session.NextOfferCheckTime = response?.NextOfferCheckTime ?? Session.NextOfferCheckTime);
    }

    public void CSRResetOfferCheckCooldown() => ExecuteOnService(
        answer => MORVShopVadivEdaService.Instance?.CSRResetOfferCheckCooldown(answer),
        () => Session.NextOfferCheckTime = default);

    protected override RequirementsProcessor CreateRequirementsProcessor() => new MORVRequirementsProcessorClient(Session);

    protected override void StartPurchase(Item item, int quantity, Action<bool> onPurchaseFinished) =>
        new StoreItemPurchaseHelper(item, quantity, onPurchaseFinished).OnPurchaseRequested();

    protected override void OnRecordsChanged(Records records)
    {
        if (records == Records.Purchases)
            OnCatalogDataUpdated?.Invoke();
        else if (records == Records.Refreshes)
            OnStoreTabRefreshed?.Invoke();
    }
}
