namespace MORV.Client;

/// <summary>One VIP level with its benefits and its box. The box is locked until the level is reached, and can be claimed once.</summary>
public sealed class VipLevelEntry : Component, StoreItemDetailsPanel.IStoreItemDetailsPanelParent
{
    private const string LOCKED_BOOL_NAME = "bLocked", CLAIMED_BOOL_NAME = "bClaimed";

    [FromLayout] private readonly Label m_badgeLevelText = null!, m_benefitsLevelText = null!, m_benefitsText = null!;
    [FromLayout] private readonly StoreItemDetailsPanel? m_bundleDetailsPanel;
    [FromLayout] private readonly Image m_bgImage = null!, m_cloudFXImage = null!;

    /// <summary>The animator on this component's own object.</summary>
    private Animator? m_animator;
    private MORVShopFrameworkClient? m_framework;
    private Action? m_onUnlockComplete;
    private int m_levelDisplay;
    private bool m_isLocked, m_isClaimed;

    static VipLevelEntry() => AppStatics.OnReset(() => OnRewardClaimed = null);

    /// <summary>Raised when a box has been claimed.</summary>
    public static event Action? OnRewardClaimed;

    public bool CanBeUnlocked => m_isLocked || m_isClaimed;

    public Box? ObjectTransform => Owner.Box;

    public void Initialize(VipProgressionCost? initData, int levelIndex)
    {
        if (initData is null)
            return;
        m_levelDisplay = levelIndex;
        m_badgeLevelText.SetMadlibArgs("AMT", levelIndex);
        m_benefitsLevelText.SetMadlibArgs("AMT", levelIndex);
        m_benefitsText.SetMadlibArgs("TEXT", initData.BenefitsDesc);
        m_cloudFXImage.ApplyMaterial(initData.CloudFXMaterialTID);
        m_bgImage.ApplySprite(initData.BackgroundSpriteTID);
        m_bundleDetailsPanel?.Owner.IsActive = false;
        m_framework = null;
        m_onUnlockComplete = null;
        SetState(isLocked: false, isClaimed: false);
    }

    public void InitializeBundle(MORVShopFrameworkClient? framework, MORVShopItem? shopItem, IReadOnlyList<PricingInfo>? costs)
    {
        if (m_bundleDetailsPanel is null || shopItem is null || framework is null)
            return;
        m_framework = framework;
        var isClaimed = WasBought(shopItem);
        SetState(!isClaimed && Session.UserSaveData.DisplayedVipProgression.Level < shopItem.CatalogEntry?.VIPLevel, isClaimed);
        m_bundleDetailsPanel.Owner.IsActive = true;
        m_bundleDetailsPanel.Initialize(this, shopItem, costs);
    }

    public void PurchaseRequested(MORVShopItem? item, int count)
    {
        if (m_framework is not { } framework || item is null || count > 1 || WasBought(item))
            return;
        if (ShopHelpers.TestPurchase(checkCost => item.CanPurchase(framework, count, checkCost), item, framework.GetPurchaseCost(item)))
            framework.PurchaseItem(item, count, OnPurchased);
    }

    /// <param name="onUnlockComplete">Called when the animation has ended.</param>
    public void Unlock(Action? onUnlockComplete)
    {
        m_onUnlockComplete = onUnlockComplete;
        if (m_isClaimed)
            OnUnlockComplete();
        else
            m_animator?.SetBool(LOCKED_BOOL_NAME, false);
    }

    [AnimatorEvent]
    public void OnUnlockComplete()
    {
        m_isLocked = false;
        var complete = m_onUnlockComplete;
        m_onUnlockComplete = null;
        complete?.Invoke();
    }

    protected override void OnCreated() => m_animator = Owner.Get<Animator>();

    private static bool WasBought(MORVShopItem item) => item.GetPurchaseCountByItemDefinition(PurchasesByTimePeriod.TimePeriod.Lifetime) > 0;

    private void SetState(bool isLocked, bool isClaimed)
    {
        m_isLocked = isLocked;
        m_isClaimed = isClaimed;
        m_animator?.SetBool(LOCKED_BOOL_NAME, isLocked);
        m_animator?.SetBool(CLAIMED_BOOL_NAME, isClaimed);
    }

    private void OnPurchased(bool success)
    {
        if (!success)
            return;
        Session.Analytics?.SubmitVipInvestment(-1, m_levelDisplay, -1, -1, "bundlePurchase", Session.GetGameDetails());
        if (IsLive)
        {
            SetState(isLocked: false, isClaimed: true);
            m_bundleDetailsPanel?.Refresh();
        }
        OnRewardClaimed?.Invoke();
    }
}
