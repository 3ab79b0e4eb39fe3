namespace MORV.Client;

/// <summary>The details of one thing in the shop in a box of their own, from which it can be bought.</summary>
public sealed class StoreItemDetailsUI : StoreItemDetailsPanel, StoreItemDetailsPanel.IStoreItemDetailsPanelParent
{
    private readonly SceneObject m_loadingSpinner = null!;

    private MORVShopFrameworkClient? m_framework;
    private Action<bool>? m_itemPurchased;

    /// <param name="framework">Through which it is bought; null: it is only looked at.</param>
    /// <param name="itemPurchased">Told how a purchase ended.</param>
    public static StoreItemDetailsUI? OpenUI(
        MORVShopItem? item, IReadOnlyList<PricingInfo>? costs, MORVShopFrameworkClient? framework, Action<bool>? itemPurchased)
    {
        var screen = item?.ItemDefinition is null
            ? null
            : UIManager.OpenTracked<StoreItemDetailsUI>(MORVUISettings.Instance.m_storeItemDetailsUITID);
        screen?.Initialize(item!, costs, framework, itemPurchased);
        return screen;
    }

    /// <summary>Only to be looked at.</summary>
    public static StoreItemDetailsUI? OpenUI(MORVItemDefinitionTemplate item) => OpenUI(new MORVShopItem(null, null, item), null, null, null);

    public void Initialize(
        MORVShopItem item, IReadOnlyList<PricingInfo>? costs, MORVShopFrameworkClient? framework, Action<bool>? itemPurchased)
    {
        (m_framework, m_itemPurchased) = (framework, itemPurchased);
        m_loadingSpinner.IsActive = false;
        Initialize(this, item, costs);
    }

    public CanPurchaseFailReason CanPurchase(bool checkCost) =>
        ShopItem?.CanPurchase(m_framework, 1, checkCost) ?? CanPurchaseFailReason.Unknown;

    public IReadOnlyList<PricingInfo>? GetPurchaseCost() => m_framework?.GetPurchaseCost(ShopItem);

    /// <summary>Ignored while new goods are on their way, because the thing may not be among them.</summary>
    public void PurchaseRequested(MORVShopItem? item, int count)
    {
        if (m_framework is null or { Listener: ShopTabData { IsWaiting: true } } || m_loadingSpinner.IsActive
            || !ShopHelpers.TestPurchase(CanPurchase, ShopItem, GetPurchaseCost()))
            return;
        m_loadingSpinner.IsActive = true;
        m_framework.PurchaseItem(item, count, OnPurchased);
    }

    /// <summary>What the shelf no longer has can't be bought any more.</summary>
    public void OnNewGoods(IReadOnlyList<MORVShopItem> goods)
    {
        if (m_framework is not null && !m_loadingSpinner.IsActive && goods.All(item => item.SKU != ShopItem?.SKU))
            CloseUI();
    }

    public void CloseUI() => UIManager.CloseUI(this);

    private void OnPurchased(bool success)
    {
        m_loadingSpinner.IsActive = false;
        m_itemPurchased?.Invoke(success);
        if (success)
            CloseUI();
    }

    private void OnCloseClicked() => CloseUI();
}

internal sealed class LootBoxOnScreen(LootBoxBase it) : OnScreen<LootBoxBase>(it), IInspectable
{
    public void ShowGenericInspector() => StoreItemDetailsUI.OpenUI(It);
}

internal sealed class SKUSetOnScreen(SKUSetTemplate it) : OnScreen<SKUSetTemplate>(it), IInspectable
{
    public void ShowGenericInspector() => StoreItemDetailsUI.OpenUI(It);
}

internal sealed class GroupPurchaseOnScreen(GroupPurchaseTemplate it) : OnScreen<GroupPurchaseTemplate>(it), IInspectable
{
    public void ShowGenericInspector()
    {
        if (Session.Loader.LoadAsset<DescriptorTemplate>(It.m_displayDescriptorTID) is { } descriptor)
            OnScreen.Of<IInspectable>(descriptor)?.ShowGenericInspector();
        else
            StoreItemDetailsUI.OpenUI(It);
    }
}
