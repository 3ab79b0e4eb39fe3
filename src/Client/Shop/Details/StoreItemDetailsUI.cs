namespace MORV.Client;

/// <summary>A separate window with the details of a shop item, from which it can be bought.</summary>
public sealed class StoreItemDetailsUI : StoreItemDetailsPanel, StoreItemDetailsPanel.IStoreItemDetailsPanelParent
{
    [FromLayout] private readonly SceneObject m_loadingSpinner = null!;

    private MORVShopFrameworkClient? m_framework;
    private Action<bool>? m_itemPurchased;

    /// <param name="framework">The client that makes the purchase. If null, the item can only be looked at.</param>
    /// <param name="itemPurchased">Receives whether a purchase succeeded.</param>
    public static StoreItemDetailsUI? OpenUI(
        MORVShopItem? item, IReadOnlyList<PricingInfo>? costs, MORVShopFrameworkClient? framework, Action<bool>? itemPurchased)
    {
        var screen = item?.ItemDefinition is null
            ? null
            : UIManager.OpenTracked<StoreItemDetailsUI>(MORVUISettings.Instance.StoreItemDetailsUITID);
        screen?.Initialize(item!, costs, framework, itemPurchased);
        return screen;
    }

    /// <summary>Opens the window only for looking at the item.</summary>
    public static StoreItemDetailsUI? OpenUI(MORVItemDefinitionTemplate item) =>
        OpenUI(new MORVShopItem(shopItem: null, entry: null, item), costs: null, framework: null, itemPurchased: null);

    public void Initialize(
        MORVShopItem item, IReadOnlyList<PricingInfo>? costs, MORVShopFrameworkClient? framework, Action<bool>? itemPurchased)
    {
        m_framework = framework;
        m_itemPurchased = itemPurchased;
        m_loadingSpinner.IsActive = false;
        Initialize(this, item, costs);

        // The list is still scrolled to where it was for the previous item.
        Owner.GetBelow<ScrollView>()!.Position = Vector2.UnitY;
    }

    public CanPurchaseFailReason CanPurchase(bool checkCost) =>
        ShopItem?.CanPurchase(m_framework, 1, checkCost) ?? CanPurchaseFailReason.Unknown;

    public IReadOnlyList<PricingInfo>? GetPurchaseCost() => m_framework?.GetPurchaseCost(ShopItem);

    /// <summary>Does nothing while new goods are being loaded, because the item may not be among them.</summary>
    public void PurchaseRequested(MORVShopItem? item, int count)
    {
        if (m_framework is null or { Listener: ShopTabData { IsWaiting: true } } || m_loadingSpinner.IsActive
            || !ShopHelpers.TestPurchase(CanPurchase, ShopItem, GetPurchaseCost()))
            return;
        m_loadingSpinner.IsActive = true;
        m_framework.PurchaseItem(item, count, OnPurchased);
    }

    /// <summary>Closes the window if the store no longer has the item.</summary>
    public void OnNewGoods(IReadOnlyList<MORVShopItem> goods)
    {
        if (m_framework is not null && !m_loadingSpinner.IsActive && goods.All(item => item.SKU != ShopItem?.SKU))
            CloseUI();
    }

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseClicked() => CloseUI();

    private void OnPurchased(bool success)
    {
        m_loadingSpinner.IsActive = false;
        m_itemPurchased?.Invoke(success);
        if (success)
            CloseUI();
    }
}

internal sealed class LootBoxOnScreen(LootBoxBase rule) : OnScreen<LootBoxBase>(rule), IInspectable
{
    public void ShowGenericInspector() => StoreItemDetailsUI.OpenUI(Rule);
}

internal sealed class SKUSetOnScreen(SKUSetTemplate rule) : OnScreen<SKUSetTemplate>(rule), IInspectable
{
    public void ShowGenericInspector() => StoreItemDetailsUI.OpenUI(Rule);
}

internal sealed class GroupPurchaseOnScreen(GroupPurchaseTemplate rule) : OnScreen<GroupPurchaseTemplate>(rule), IInspectable
{
    public void ShowGenericInspector()
    {
        if (Session.Loader.LoadAsset<DescriptorTemplate>(Rule.m_displayDescriptorTID) is { } descriptor)
            OnScreen.Of<IInspectable>(descriptor)?.ShowGenericInspector();
        else
            StoreItemDetailsUI.OpenUI(Rule);
    }
}
