using Platform.Reporting;
using Platform.Store;

namespace MORV.Client;

/// <summary>The store behind one tab of the shop: its present items, how it's refreshed, and how items are bought.</summary>
public sealed class ShopTabData : IShopFrameworkListener, ShopDisplayPanel.IPanelParent
{
    private readonly List<MORVShopItem> m_items = [];
    private bool m_isWaitingForRefreshShop, m_isWaitingForPopulateShop;

    /// <summary>Whether the service has failed to return the present items.</summary>
    private bool m_hasFailed;

    public ShopTabData(EntryInitData initData)
    {
        InitData = initData;
        Framework = new(this);
    }

    public EntryInitData InitData { get; }

    public MORVShopFrameworkClient Framework { get; }

    /// <summary>Null until the store has opened.</summary>
    public RefreshSettings? StoreRefreshSettings { get; private set; }

    public bool HasOpened { get; private set; }

    public MORVStoreTemplate StoreTemplate => InitData.StoreTemplate;
    public bool IsAutoRefreshEnabled => StoreRefreshSettings is { IsAutoRefreshEnabled: true };
    public bool IsManualRefreshEnabled => StoreRefreshSettings is { IsManualRefreshEnabled: true };
    public bool IsWaiting => m_isWaitingForRefreshShop || m_isWaitingForPopulateShop;

    /// <summary>Passes the present items to the screen without asking the service.</summary>
    public void RefillShopItems() => InitData.OnShopRefreshedCompleted(m_items);

    /// <summary>Fills the store again after a purchase. Does nothing while new items are being loaded, because each would appear twice.</summary>
    public IEnumerator RePopulateShop_CR()
    {
        if (IsWaiting)
            yield break;
        InitData.OnLoading(true, true, nameof(RePopulateShop_CR));
        m_isWaitingForPopulateShop = true;
        yield return Refill(() => Framework.PopulateShop(_ => m_isWaitingForPopulateShop = false));
        InitData.OnLoading(false, true, nameof(RePopulateShop_CR));
    }

    /// <summary>Replaces the items. Does nothing while they are already changing, because the player hasn't seen yet what would be removed.</summary>
    /// <param name="manual">Whether the player pays for it.</param>
    public IEnumerator RefreshShop_CR(bool manual)
    {
        if (IsWaiting)
            yield break;
        var hasFailed = false;
        InitData.OnLoading(true, true, nameof(RefreshShop_CR));
        m_isWaitingForRefreshShop = true;
        yield return Refill(() => Framework.RefreshShop(manual), () => hasFailed = true);
        Session.CurrenciesUpdated();
        InitData.OnLoading(false, true, nameof(RefreshShop_CR));

        // The service may have taken the payment all the same.
        if (manual && hasFailed)
            ServiceManager.ShowErrorMessage(
                PlayerDataResponseStatus.ServerResponseNull, nameof(Framework.RefreshShop), PlayerDataManager.Instance.ForcePlayerDataReload);
    }

    public IReadOnlyList<PricingInfo>? GetPurchaseCost(MORVShopItem? item) => Framework.GetPurchaseCost(item);

    public CanPurchaseFailReason CanPurchase(MORVShopItem? item, int count, bool checkCost) =>
        item?.CanPurchase(Framework, count, checkCost) ?? CanPurchaseFailReason.Unknown;

    /// <summary>Only one purchase at a time is possible on the whole screen, and none while the items are being replaced.</summary>
    public void PurchaseItem(ShopDisplayPanel? itemPanel, int count)
    {
        if (InitData.IsMakingPurchase() || IsWaiting || itemPanel?.ShopItem is not { } item
            || (GetPurchaseCost(item) is not [_, ..] && item.Item is not { Offer: true }))
            return;
        InitData.SetMakingPurchase(true);
        Framework.PurchaseItem(item, count, success =>
        {
            InitData.SetMakingPurchase(false);
            ItemPurchased(success);
        });
    }

    public void ItemPurchased(bool purchased) => InitData.OnItemPurchased(purchased);

    public void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers)
    {
    }

    public void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot) =>
        m_items.Add(new(sku, entry, item as MORVItemDefinitionTemplate));

    public void OnPopulateOffer(Item offer, int slot) => m_items.Add(new(offer, null, null));

    public void OnShopOpened(OpenShopResponse? response)
    {
        ShopHelpers.DoCommonOpenShopResponse(response);
        HasOpened = response is not null;

        // The configuration that the service has chosen may already be outdated.
        if (response?.Config is { } chosen
            && StoreTemplate.GetActiveConfiguration(Framework.ReqsProcessor) is { } config
            && config.CatalogDefinitionID == chosen.CatalogDefinitionID)
            StoreRefreshSettings = config.RefreshSettings;
    }

    public void OnShopPopulated(PopulateShopResponse? response)
    {
        ShopHelpers.DoCommonPopulateShopResponse(response);
        if (response is not null)
            Report(response);
        m_hasFailed |= response is null;
    }

    private void Report(PopulateShopResponse response)
    {
        var slots = response.Slots ?? [];
        var filled = slots.Count(slot => slot is not null);
        AnalyticsReporting.SubmitStorePopulated(
            StoreTemplate.TID, (int)response.Status, (int)response.ErrorCode, response.StatusMessage, slots.Count, slots.Count - filled, filled,
            new AnalyticsReporting.ShopSlotDetails([.. slots.Select(slot => slot ?? "")]).ToGameDetails());
    }

    public void OnShopRefreshed(VadivEdaResponse? response)
    {
        m_hasFailed |= response is null;
        m_isWaitingForRefreshShop = false;
    }

    /// <summary>Loads the items. If the request fails, the old ones stay.</summary>
    /// <param name="onFailed">
    /// Called before the items are shown, because that may start the next refresh, which resets the result of this one.
    /// </param>
    private IEnumerator Refill(Action ask, Action? onFailed = null)
    {
        List<MORVShopItem> before = [.. m_items];
        m_items.Clear();
        m_hasFailed = false;
        ask();
        yield return Wait.Until(() => !IsWaiting);
        if (m_hasFailed)
        {
            m_items.Clear();
            m_items.AddRange(before);
            onFailed?.Invoke();
        }
        RefillShopItems();
    }

    /// <summary>What a tab needs from its screen.</summary>
    /// <param name="OnShopRefreshedCompleted">Receives the store's items.</param>
    /// <param name="OnLoading">Receives whether the player has to wait, whether there is a time limit, and for which request.</param>
    /// <param name="SetMakingPurchase">Called when a purchase begins and when it ends.</param>
    public sealed record EntryInitData(
        MORVStoreTemplate StoreTemplate, Action<IReadOnlyList<MORVShopItem>> OnShopRefreshedCompleted, Action<bool> OnItemPurchased,
        Action<bool, bool, string> OnLoading, Func<bool> IsMakingPurchase, Action<bool> SetMakingPurchase);
}
