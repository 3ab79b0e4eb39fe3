namespace MORV.Client;

/// <summary>The place of one item in a store's list. It only has a panel while it's visible.</summary>
public sealed class ShopDisplayPanelCullNodeData(int panelTID, MORVShopItem shopItem, ShopDisplayPanel.IPanelParent parent)
    : PoolCullNodeData<ShopDisplayPanel>(panelTID)
{
    public MORVShopItem ShopItem => shopItem;

    public ShopDisplayPanel.IPanelParent Parent => parent;

    public void Refresh() => Instance?.Refresh();

    public override bool Contains(object thing) => thing == shopItem;

    protected override void AttachObject()
    {
        var wasThere = HasPoolInstance;
        base.AttachObject();
        if (!wasThere)
            Instance?.Initialize(parent, shopItem);
    }
}
