namespace MORV.Client;

/// <summary>A button that opens a certain shop, and shows that shop's alerts. It's hidden while there is no shop to open.</summary>
public sealed class OpenShopButton : Component
{
    [FromLayout] private readonly int m_storeFrontIndex, m_tabID;
    [FromLayout] private readonly AlertItem? m_alertItem;

    /// <summary>The part that is hidden.</summary>
    [FromLayout] private readonly SceneObject? m_button;

    private ShopUI.OpenShopArgs StoreFront => new(m_storeFrontIndex, m_tabID);

    [FromLayout]
    public void OnClickToOpenShop() => ShopUI.OpenUI(StoreFront);

    protected override void OnActivated()
    {
        m_button?.IsActive = ShopUI.CanOpen(StoreFront);
        m_alertItem?.SetOptionalData(Session.ShopSettings.GetContentData(m_storeFrontIndex));
    }
}
