using Platform.Reporting;
using static MORV.Shared.MORVStoreTemplate;
using static MORV.Shared.ShopGeneralSettings;

namespace MORV.Client;

/// <summary>
/// The shop, with a tab for each of its stores and the items of the selected one. If the player was sent here because they lacked
/// something, they return to that place after a purchase.
/// </summary>
public sealed partial class ShopUI : Component
{
    private const string LOADING_ID = "SHOPUI_LOADING";

    /// <summary>How many seconds the player waits for the service before the shop closes.</summary>
    [FromLayout] private readonly float m_initTimeout = 7;

    [FromLayout, TemplateIDField] private readonly int m_tabEntryTID;
    [FromLayout] private readonly SceneObject m_anchorForTabs = null!, m_emptyStoreAnchor = null!;
    [FromLayout] private readonly Label m_emptyText = null!;
    [FromLayout] private readonly ShopLayoutInfo m_horitzontalLayoutInfo = null!, m_gridLayoutInfo = null!;
    [FromLayout] private readonly ShopLayoutInfo m_horitzontalCenteredLayoutInfo = null!, m_bundleListLayoutInfo = null!;

    private readonly List<ShopDisplayPanelCullNodeData> m_cullNodeDisplayEntries = [];
    private readonly List<ShopTabEntry> m_tabList = [];
    private ShopTabEntry? m_currentShopTab;

    private ShopContentData m_shopContent = new();
    private ShopCloseInfo? m_onCloseAfterPurchaseInfo;

    /// <summary>0 for the shop's default.</summary>
    private int m_openingStoreTID, m_currentStoreTID;

    /// <summary>The bundle to which the next list scrolls.</summary>
    private string? m_focusBundleSKU;

    /// <summary>The scroll position of the next list, or 0 for its beginning.</summary>
    private float m_repopulateScrollPos;

    private bool m_purchaseMadeInOpeningTab, m_isMakingPurchase;
    private Routine? m_timeOutCR;

    public MORVStoreTemplate? ActiveStore { get; private set; }

    /// <summary>The client of the selected tab, or null if there is none.</summary>
    public MORVShopFrameworkClient? Framework =>
        (m_currentShopTab ??= m_tabList.Find(tab => tab.StoreTID == m_currentStoreTID))?.TabData.Framework;

    /// <summary>Whether a shop has this store, and is open to the player.</summary>
    public static bool CanOpen(int storeTID) =>
        FindSettings.Instance.AreStoresOpen && CanOpen(Session.ShopSettings.GetContentDataForStore(storeTID));

    /// <summary>Whether this shop exists, and is open to the player.</summary>
    public static bool CanOpen(OpenShopArgs args) =>
        FindSettings.Instance.AreStoresOpen && CanOpen(Session.ShopSettings.GetContentData(args.StoreFrontIndex));

    /// <param name="focusBundleSKU">The bundle to scroll to.</param>
    /// <returns>Null if there is no such shop, or if it isn't open to the player.</returns>
    public static ShopUI? OpenUI(int storeTID, string? focusBundleSKU = null, ShopCloseInfo? closeInfo = null) =>
        OpenUI(Session.ShopSettings.GetContentDataForStore(storeTID), storeTID, focusBundleSKU, closeInfo);

    /// <inheritdoc cref="OpenUI(int, string?, ShopCloseInfo?)"/>
    public static ShopUI? OpenUI(OpenShopArgs args, string? focusBundleSKU = null, ShopCloseInfo? closeInfo = null) =>
        OpenUI(Session.ShopSettings.GetContentData(args.StoreFrontIndex), args.TabID, focusBundleSKU, closeInfo);

    /// <param name="tabID">The store to show, or 0 for the shop's default.</param>
    public static ShopUI? OpenUI(ShopContentData? contentData, int tabID, string? focusBundleSKU, ShopCloseInfo? onCloseAfterPurchaseInfo)
    {
        var screen = CanOpen(contentData) ? UIManager.OpenTracked<ShopUI>(MORVUISettings.Instance.ShopUITID) : null;
        screen?.Initialize(contentData!, tabID, focusBundleSKU, onCloseAfterPurchaseInfo);
        return screen;
    }

    public void Initialize(ShopContentData contentData, int storeTID, string? focusBundleSKU, ShopCloseInfo? onCloseAfterPurchaseInfo)
    {
        m_shopContent = contentData;
        m_openingStoreTID = storeTID;
        m_currentStoreTID = storeTID;
        m_focusBundleSKU = focusBundleSKU;
        m_onCloseAfterPurchaseInfo = onCloseAfterPurchaseInfo;
        m_purchaseMadeInOpeningTab = false;
        StartRoutine(InitializeCR());
    }

    public void CloseUI()
    {
        var info = m_onCloseAfterPurchaseInfo;
        var isWayBack = m_purchaseMadeInOpeningTab;
        UIManager.CloseUI(this);
        if (isWayBack)
            info?.OnClose?.Invoke(info.CloseData);
        CoreManagers.FindManager<ICurrentOffers>()?.UpdateCurrentOffers(force: false);
    }

    /// <summary>Handles the key even while a request is running and the shop can't be closed.</summary>
    public bool OnBackPressed()
    {
        if (!ServiceManager.Instance.BlockingNetworkCommunicationsActive)
            CloseUI();
        return true;
    }

    public void OpenTab(ShopTabEntry? tab)
    {
        if (tab is not null && tab.StoreTID != m_currentStoreTID)
            OpenTab(tab.StoreTID);
    }

    /// <summary>Does nothing for a store that doesn't belong to this shop.</summary>
    public void OpenTab(int storeTID)
    {
        if (!m_shopContent.ContainsStore(storeTID) || Session.Loader.LoadAsset<MORVStoreTemplate>(storeTID) is not { } store)
            return;
        foreach (var tab in m_tabList)
        {
            tab.SetSelected(tab.StoreTID == storeTID);
            if (tab.StoreTID == storeTID)
                m_currentShopTab = tab;
        }
        DestroyDisplayEntries(markSeen: storeTID != m_currentStoreTID);
        ActiveStore = store;
        m_repopulateScrollPos = 0;
        m_nextAutoRefresh = 0;
        foreach (var layout in Enum.GetValues<StoreLayout>())
            GetLayoutInfo(layout)!.Anchor.IsActive = layout == store.Layout;
        ResourcesUI.PushResourcesState(this, store.ShopResourcesState);
        m_currentStoreTID = storeTID;
        m_currentShopTab?.TabData.RefillShopItems();
        ResetScrollPercentage();
    }

    /// <summary>Updates all items that are shown.</summary>
    public void RefreshDisplayEntries() => m_cullNodeDisplayEntries.ForEach(entry => entry.Refresh());

    protected override void OnActivated()
    {
        DeviceBackHelper.AddBackEvent(this, OnBackPressed);
        Listen(typeof(MORVShopFrameworkClient), nameof(MORVShopFrameworkClient.OnCatalogDataUpdated), RefreshDisplayEntries);
    }

    protected override void OnDeactivated()
    {
        // Otherwise it would block the whole game if the shop is closed while it's waiting.
        LoadingOverlay.Pop(LOADING_ID);
        DeviceBackHelper.RemoveBackEvent(this);
        ResourcesUI.PopResourcesState(this);
        DestroyDisplayEntries(markSeen: true);
        DestroyTabs();
        m_timeOutCR = null;
        m_refreshTimer = null;
        m_isMakingPurchase = false;
        ActiveStore = null;
    }

    private static bool CanOpen(ShopContentData? shop) => MORVUISettings.Instance.ShopUITID != tid.NULL && shop is { Stores.Count: > 0 };

    private IEnumerator InitializeCR()
    {
        ResourcesUI.PushResourcesState(this, new());
        m_refreshObject.IsActive = m_emptyStoreAnchor.IsActive = false;
        SetLoading(true, true, "Waiting for CatalogManager");
        yield return Wait.Until(() => MORVCatalogManager.Instance is not { IsLoading: true });
        SetLoading(false, true, "Waiting for CatalogManager");
        SetLoading(true, true, "Waiting for Catalog");
        yield return Wait.Until(() => Platform.Store.Catalog.Instance.IsReady);
        SetLoading(false, true, "Waiting for Catalog");
        OpenStore();
    }

    private void OpenStore()
    {
        if (m_currentStoreTID == tid.NULL)
            m_currentStoreTID = m_shopContent.GetStoreByIndex(m_shopContent.InitialIndex);
        DestroyTabs();
        m_tabList.AddRange(m_shopContent.Stores.Distinct().Select(CreateTab).OfType<ShopTabEntry>());
        if (m_tabList.Count == 0)
        {
            ResourcesUI.PopResourcesState(this);
            return;
        }

        if (!m_tabList.Exists(tab => tab.StoreTID == m_currentStoreTID))
            m_currentStoreTID = m_tabList[0].StoreTID;
        m_currentShopTab = m_tabList.Find(tab => tab.StoreTID == m_currentStoreTID);
        StartRoutine(OpenStore_CR());
    }

    private ShopTabEntry? CreateTab(int storeTID)
    {
        if (Session.Loader.LoadAsset<MORVStoreTemplate>(storeTID) is not { } store
            || AssetCacher.Instance.InstantiateComponent<ShopTabEntry>(m_tabEntryTID, m_anchorForTabs) is not { } tab)
            return null;
        tab.Owner.IsActive = true;
        tab.InitTab(this, storeTID == m_currentStoreTID,
            new(store, RepopulateStoreItems, ItemPurchased, SetLoading, () => m_isMakingPurchase, SetMakingPurchase));
        return tab;
    }

    private IEnumerator OpenStore_CR()
    {
        SetLoading(true, true, "OpenShopListAndPopulate");
        var isPopulated = false;
        ShopFrameworkClient.OpenShopListAndPopulate(
            m_tabList.ToDictionary(tab => tab.StoreTID, tab => (ShopFrameworkClient)tab.TabData.Framework), _ => isPopulated = true);
        yield return Wait.Until(() => isPopulated);

        // An empty shop would suggest that there is nothing to buy.
        if (m_tabList.TrueForAll(tab => !tab.TabData.HasOpened))
        {
            CloseUnreachable("OpenShopListAndPopulate");
            yield break;
        }
        ResourcesUI.PopResourcesState(this);
        OpenTab(m_currentStoreTID);
        SetLoading(false, true, "OpenShopListAndPopulate");
    }

    private void SetMakingPurchase(bool value)
    {
        if (!Owner.IsActiveInScene)
            return;
        if (value)
            CancelRefreshTimer();
        SetSpinnerActive(value, withTimeout: false, "PurchaseItem");
        m_isMakingPurchase = value;
    }

    private void ItemPurchased(bool success)
    {
        if (!IsLive)
            return;
        if (!success && !m_purchaseMadeInOpeningTab)
        {
            // Restarts the countdown to new items, which was stopped during the purchase.
            CancelRefreshTimer();
            UpdateRefreshButton();
            return;
        }
        m_purchaseMadeInOpeningTab |= m_openingStoreTID == m_currentStoreTID;
        m_repopulateScrollPos = GetScrollPercentage();
        if (m_currentShopTab is { } tab)
            StartRoutine(tab.TabData.RePopulateShop_CR());
    }

    private void SetLoading(bool loading, bool withTimeout, string endpointName)
    {
        if (loading)
            CancelRefreshTimer();
        SetSpinnerActive(loading, withTimeout, endpointName);
    }

    private void SetSpinnerActive(bool active, bool withTimeout, string endpointName)
    {
        if (!Owner.IsActiveInScene)
            return;
        AnalyticsReporting.SubmitStoreLoad(active, endpointName);
        if (active)
        {
            LoadingOverlay.Push(LOADING_ID);
            if (withTimeout)
                m_timeOutCR ??= StartRoutine(CloseAfterTimeout());
            return;
        }
        LoadingOverlay.Pop(LOADING_ID);
        m_timeOutCR?.Cancel();
        m_timeOutCR = null;
    }

    private IEnumerator CloseAfterTimeout()
    {
        yield return Wait.Seconds(m_initTimeout);
        m_timeOutCR = null;
        CloseUnreachable(nameof(CloseAfterTimeout));
    }

    private void CloseUnreachable(string endpointName)
    {
        SetSpinnerActive(false, true, endpointName);
        UIManager.CloseUI(this);
        MessageBox.OK(LoginManager.Instance.MessageNetworkUnavailable);
    }

    private void DestroyTabs()
    {
        m_tabList.ForEach(tab => tab.Owner.Destroy());
        m_tabList.Clear();
        m_currentShopTab = null;
    }

    [FromLayout]
    private void OnBackClicked() => OnBackPressed();

    /// <summary>The shop that a certain button opens.</summary>
    /// <param name="StoreFrontIndex">The shop's index in the settings.</param>
    /// <param name="TabID">The store that is shown first, or 0 for the shop's default.</param>
    public readonly record struct OpenShopArgs(int StoreFrontIndex, int TabID);

    /// <param name="OnClose">Called when the shop closes, if something was bought in the store for which it was opened.</param>
    /// <param name="CloseData">The argument for that call.</param>
    public sealed record ShopCloseInfo(Action<object?>? OnClose, object? CloseData);
}
