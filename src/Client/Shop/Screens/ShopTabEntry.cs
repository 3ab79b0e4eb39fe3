namespace MORV.Client;

/// <summary>The tab of one store, with its alerts.</summary>
public sealed class ShopTabEntry : Component
{
    [FromLayout] private readonly Label m_offLabel = null!, m_onLabel = null!;
    [FromLayout] private readonly SceneObject m_offAnchor = null!, m_onAnchor = null!;
    [FromLayout] private readonly List<Image> m_icons = [];
    [FromLayout] private readonly AlertItem? m_alertItem;

    private ShopUI? m_shopUI;
    private bool m_selected;

    public ShopTabData TabData { get; private set; } = null!;

    /// <summary>0 before the tab is initialised.</summary>
    public int StoreTID => TabData?.StoreTemplate.TID ?? tid.NULL;

    public void InitTab(ShopUI shopUI, bool selected, ShopTabData.EntryInitData shopTabDataInit)
    {
        m_shopUI = shopUI;
        TabData = new(shopTabDataInit);
        Owner.Name = shopTabDataInit.StoreTemplate.name;
        SetSelected(selected);
        Refresh();
    }

    public void SetSelected(bool selected)
    {
        m_selected = selected;
        Owner.Get<Toggle>()?.SetSilently(selected);
        m_onAnchor.IsActive = selected;
        m_offAnchor.IsActive = !selected;
    }

    public void Refresh()
    {
        m_offLabel.SetText(TabData.StoreTemplate.Name);
        m_onLabel.SetText(TabData.StoreTemplate.Name);
        m_icons.ForEach(icon => icon.Style = $"icon {TabData.StoreTemplate.m_icon}");
        UpdateState();
    }

    public void UpdateState()
    {
        if (TabData is null)
            return;
        m_alertItem?.Owner.IsActive = true;
        m_alertItem?.SetOptionalData(StoreTID);
    }

    /// <summary>Undoes the switch that the click has already made, because only the screen decides which tab is selected.</summary>
    [FromLayout]
    public void OnClick()
    {
        Owner.Get<Toggle>()?.SetSilently(m_selected);
        if (!m_selected)
            m_shopUI?.OpenTab(this);
    }

    protected override void OnActivated()
    {
        Listen(typeof(MORVShopFrameworkClient), nameof(MORVShopFrameworkClient.OnCatalogDataUpdated), UpdateState);
        Listen(typeof(MORVShopFrameworkClient), nameof(MORVShopFrameworkClient.OnStoreTabRefreshed), UpdateState);
    }
}
