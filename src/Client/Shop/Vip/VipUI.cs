using Platform.Store;

namespace MORV.Client;

/// <summary>
/// The VIP levels side by side, each with its benefits and a box from the VIP store. The game remembers both the level that the player has
/// reached and the one that they were last shown. This screen leads from the one to the other, a level at a time.
/// </summary>
public sealed partial class VipUI : Component, IShopFrameworkListener
{
    private const string SHOW_CONTENT_TRIGGER = "tShowContent";

    [FromLayout] private readonly Label m_vipBadgeLevelText = null!, m_xpFillText = null!;

    [FromLayout] private readonly SceneObject m_xpFillTextAnchor = null!;

    /// <summary>Replaces <see cref="m_xpFillTextAnchor"/> at the highest level.</summary>
    [FromLayout] private readonly SceneObject m_xpFillMaxLevelTextAnchor = null!;

    [FromLayout] private readonly Image m_xpFillImage = null!;

    /// <summary>Maps the fraction of the bar that has to be filled to the duration in seconds.</summary>
    [FromLayout] private readonly Curve m_xpFillSeconds = null!;

    [FromLayout] private readonly SceneObject m_levelEntryAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_vipLevelEntryTID;
    [FromLayout] private readonly DragSnapScrollRect m_scrollRect = null!;
    [FromLayout] private readonly Button m_previousButton = null!, m_nextButton = null!;
    [FromLayout] private readonly SceneObject m_invisibleInputBlocker = null!, m_loadingOverlay = null!;

    /// <summary>Hidden until the hub's own button for the shop is unlocked, because it would be a way around that lock.</summary>
    [FromLayout] private readonly SceneObject m_storeButton = null!;

    /// <summary>The shop that <see cref="OnGoToStoreButtonClicked"/> opens.</summary>
    [FromLayout] private readonly int m_storeFrontIndex;

    /// <summary>The tab that is opened in this shop.</summary>
    [FromLayout] private readonly int m_tabID;

    /// <summary>The first one is for level 1.</summary>
    private readonly List<VipLevelEntry> m_levelEntries = [];

    /// <summary>A copy, because the displayed progress runs ahead of the session's while the screen is open.</summary>
    private UserSaveData? m_userData;

    /// <summary>The animator on this component's own object.</summary>
    private Animator? m_animator;

    private VipProgressionCostTemplate? m_vipProgressionCostTemplate;
    private MORVShopFrameworkClient? m_shopFramework;

    /// <summary>True until the boxes are loaded and the levels have appeared.</summary>
    private bool m_isLoading;

    /// <summary>Whether the player has reached a level that they haven't been shown yet.</summary>
    public static bool HasPendingVipLevelUp =>
        Session.UserSaveData is var player && player.VipProgression.Level != player.DisplayedVipProgression.Level;

    /// <summary>The level that corresponds to the XP that the player has been shown.</summary>
    public int SeenXPIndex => m_vipProgressionCostTemplate?.GetProgressionIndexForXPValue(Displayed.XP) ?? 0;

    public bool IsMaxLevel => m_vipProgressionCostTemplate is { } levels && SeenXPIndex >= levels.ProgressCount - 1;

    private ShopUI.OpenShopArgs Shop => new(m_storeFrontIndex, m_tabID);
    private IProgressionSaveData Granted => m_userData!.VipProgression;
    private IProgressionSaveData Displayed => m_userData!.DisplayedVipProgression;

    /// <param name="focusLevel">The level to show first, or -1 for the player's own.</param>
    public static VipUI? OpenUI(int focusLevel)
    {
        var screen = GameManager.ShuttingDown ? null : UIManager.OpenTracked<VipUI>(MORVUISettings.Instance.VipUITID);
        screen?.Initialize(focusLevel);
        return screen;
    }

    public static void TryShowVipLevelUp()
    {
        if (HasPendingVipLevelUp)
            OpenUI(-1);
    }

    public void Initialize(int focusLevel)
    {
        m_userData = Session.UserSaveData.DeepCopy();
        m_vipProgressionCostTemplate = Session.GameSettings.GetVipProgression(Session.Loader);
        if (m_vipProgressionCostTemplate is null)
        {
            UIManager.CloseUI(this);
            return;
        }

        // The player may have come from a window that would cover this screen.
        UIManager.CloseAllAbove(this);
        m_storeButton.IsActive = ShopUI.CanOpen(Shop);
        m_isLoading = true;
        RecreateLevelEntries();
        OpenVipStore();
        StartRoutine(InitializeDisplayCR(focusLevel));
    }

    [FromLayout]
    public void OnPreviousButtonClicked() => m_scrollRect.ScrollToItemIndex(m_scrollRect.NearestIndex - 1);

    [FromLayout]
    public void OnNextButtonClicked() => m_scrollRect.ScrollToItemIndex(m_scrollRect.NearestIndex + 1);

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.VipHowItWorksUITID);

    [FromLayout]
    public void OnGoToStoreButtonClicked()
    {
        ShopUI.OpenUI(Shop);
        OnCloseUI();
    }

    /// <summary>Marks everything that was reached as shown.</summary>
    [FromLayout]
    public void OnCloseUI()
    {
        m_invisibleInputBlocker.IsActive = true;
        PlayerDataManager.Instance.SetDisplayedVipProgress(
            Granted.Level, Granted.XP, () => UIManager.CloseUI(this), new SilentNetworkErrorHandler());
    }

    public void OnShopOpened(OpenShopResponse? response)
    {
        ShopHelpers.DoCommonOpenShopResponse(response);
        if (response is null)
            FinishLoading();
        else
            m_shopFramework?.PopulateShop(_ => FinishLoading());
    }

    public void OnShopPopulated(PopulateShopResponse? response) => ShopHelpers.DoCommonPopulateShopResponse(response);

    public void OnShopRefreshed(VadivEdaResponse? response)
    {
    }

    /// <summary>The store's first slot belongs to level 1.</summary>
    public void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot) =>
        m_levelEntries.ElementAtOrDefault(slot)?.InitializeBundle(
            m_shopFramework, new(sku, entry, item as MORVItemDefinitionTemplate), m_shopFramework?.GetPurchaseCost(entry));

    public void OnPopulateOffer(Item offer, int slot)
    {
    }

    public void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers)
    {
    }

    [AnimatorEvent]
    public void Animator_OnShowContentComplete() => m_isLoading = false;

    protected override void OnCreated() => m_animator = Owner.Get<Animator>();

    protected override void OnActivated()
    {
        Listen(typeof(DragSnapScrollRect), nameof(DragSnapScrollRect.OnSnapToItemComplete), Refresh);
        Listen(m_scrollRect, nameof(m_scrollRect.Moved), (Vector2 _) => RefreshArrows());
        DeviceBackHelper.AddBackEvent(this, OnBackPressed);
    }

    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        m_shopFramework?.Listener = null;
        m_shopFramework = null;
        m_isLoading = false;
        ReleaseLevelEntries();
    }

    private void RecreateLevelEntries()
    {
        ReleaseLevelEntries();
        for (var level = 1; level < m_vipProgressionCostTemplate!.ProgressCount; level++)
        {
            if (GameObjectPool.GetFromPool<VipLevelEntry>(m_vipLevelEntryTID, m_levelEntryAnchor) is not { } entry)
                continue;
            entry.Owner.IsActive = true;
            entry.Initialize(m_vipProgressionCostTemplate.GetVipCostByIndex(level), level);
            m_levelEntries.Add(entry);
        }
        m_scrollRect.RecreatePips();
    }

    private void ReleaseLevelEntries() => GameObjectPool.ReleaseAllToPool(m_levelEntries);

    private void OpenVipStore()
    {
        var storeTID = Session.ShopSettings.VipStoreTemplateTID;
        if (Session.Loader.LoadAsset<MORVStoreTemplate>(storeTID) is null)
        {
            FinishLoading();
            return;
        }
        m_shopFramework = new(this);
        m_shopFramework.OpenShop(storeTID);
    }

    /// <summary>Also called if the store can't be reached. The levels are then shown without their boxes.</summary>
    private void FinishLoading()
    {
        m_loadingOverlay.IsActive = false;
        UIUtils.SetTrigger(m_animator, SHOW_CONTENT_TRIGGER);
    }

    /// <summary>Ignores the key until all new levels have been shown.</summary>
    private bool OnBackPressed()
    {
        if (!m_invisibleInputBlocker.IsActive)
            OnCloseUI();
        return true;
    }
}
