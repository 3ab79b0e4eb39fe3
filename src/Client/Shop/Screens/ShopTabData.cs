using Platform.Reporting;
using Platform.Store;

namespace MORV.Client;

/// <summary>One store of the shop, behind its tab: what stands in it now, how it is refilled, and how something is bought.</summary>
public sealed class ShopTabData : IShopFrameworkListener, ShopDisplayPanel.IPanelParent
{
    private readonly List<MORVShopItem> m_items = [];
    private bool m_isWaitingForRefreshShop, m_isWaitingForPopulateShop;

    /// <summary>The service has not told what stands there now.</summary>
    private bool m_hasFailed;

    public ShopTabData(EntryInitData initData) => (InitData, Framework) = (initData, new(this));

    public EntryInitData InitData { get; }

    public MORVShopFrameworkClient Framework { get; }

    /// <summary>Null until the store has opened.</summary>
    public RefreshSettings? StoreRefreshSettings { get; private set; }

    public bool HasOpened { get; private set; }

    public MORVStoreTemplate StoreTemplate => InitData.StoreTemplate;
    public bool IsAutoRefreshEnabled => StoreRefreshSettings is { IsAutoRefreshEnabled: true };
    public bool IsManualRefreshEnabled => StoreRefreshSettings is { IsManualRefreshEnabled: true };
    public bool IsWaiting => m_isWaitingForRefreshShop || m_isWaitingForPopulateShop;

    /// <summary>Hands the list over as it is.</summary>
    public void RefillShopItems() => InitData.OnShopRefreshedCompleted(m_items);

    /// <summary>After a purchase. Not while new goods are coming: each would stand there twice.</summary>
    public IEnumerator RePopulateShop_CR()
    {
        if (IsWaiting)
            yield break;
        InitData.OnLoading(true, true, nameof(RePopulateShop_CR));
        m_isWaitingForPopulateShop = true;
        yield return Refill(() => Framework.PopulateShop(_ => m_isWaitingForPopulateShop = false));
        InitData.OnLoading(false, true, nameof(RePopulateShop_CR));
    }

    /// <summary>Not while the shelf is changing already: nobody has seen yet what would be taken off.</summary>
    /// <param name="manual">The player pays for it.</param>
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

        // It may have been paid for all the same.
        if (manual && hasFailed)
            ServiceManager.ShowErrorMessage(
                PlayerDataResponseStatus.ServerResponseNull, nameof(Framework.RefreshShop), PlayerDataManager.Instance.ForcePlayerDataReload);
    }

    public IReadOnlyList<PricingInfo>? GetPurchaseCost(MORVShopItem? item) => Framework.GetPurchaseCost(item);

    public CanPurchaseFailReason CanPurchase(MORVShopItem? item, int count, bool checkCost) =>
        item?.CanPurchase(Framework, count, checkCost) ?? CanPurchaseFailReason.Unknown;

    /// <summary>One at a time on the whole screen, and none of what is just being taken off the shelf.</summary>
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

        // What the service has chosen may be out of date already.
        if (response?.Config is { } chosen
            && StoreTemplate.GetActiveConfiguration(Framework.ReqsProcessor) is { } config
            && config.m_catalogDefinitionID == chosen.m_catalogDefinitionID)
            StoreRefreshSettings = config.m_refreshSettings;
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

    /// <summary>What can't be asked for stays on the shelf.</summary>
    /// <param name="onFailed">Told before the shelf is filled: that may begin the next refresh, which forgets how this one has ended.</param>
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

    /// <summary>What a tab knows of its screen.</summary>
    /// <param name="OnShopRefreshedCompleted">Gets what stands in the store.</param>
    /// <param name="OnLoading">Told whether the player has to wait, whether only for so long, and for what.</param>
    /// <param name="SetMakingPurchase">Told when one begins and ends.</param>
    public sealed record EntryInitData(
        MORVStoreTemplate StoreTemplate, Action<IReadOnlyList<MORVShopItem>> OnShopRefreshedCompleted, Action<bool> OnItemPurchased,
        Action<bool, bool, string> OnLoading, Func<bool> IsMakingPurchase, Action<bool> SetMakingPurchase);
}
