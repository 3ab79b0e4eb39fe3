namespace MORV.Client;

/// <summary>Shows what an item of the shop contains, before it's bought: a row for each thing, the price, and how many are left.</summary>
public class StoreItemDetailsPanel : Component
{
    [FromLayout, TemplateIDField] private readonly int m_detailsEntryTID;
    [FromLayout] private readonly SceneObject m_detailsEntryParent = null!;

    /// <summary>The visible part of the list. It is only as high as the rows need, and longer lists scroll.</summary>
    [FromLayout] private readonly LayoutItem? m_listWindow;

    [FromLayout] private readonly float m_maxListHeight;
    [FromLayout] private readonly Label m_titleText = null!;
    [FromLayout] private readonly Image m_bundleIcon = null!;

    /// <summary>The item's description. That of a box says how many of the listed things the player gets.</summary>
    [FromLayout] private readonly Label? m_descText;

    [FromLayout] private readonly Label? m_purchaseLimitText;
    [FromLayout] private readonly SceneObject? m_offerExpireTextAnchor, m_purchaseLimitTextAnchor, m_soldOutAnchor, m_btnsAnchor;

    [FromLayout] private readonly ShopCurrencyVisual? m_currencyVisual;

    /// <summary>Replaces <see cref="m_currencyVisual"/> while the item is sold out.</summary>
    [FromLayout] private readonly ShopCurrencyVisual? m_lockedCurrencyVisual;

    private readonly List<StoreItemDetailsEntry> m_entries = [];
    private IReadOnlyList<PricingInfo>? m_pricingData;
    private IStoreItemDetailsPanelParent? m_parent;

    /// <summary>The owner of the panel, which makes the purchase.</summary>
    public interface IStoreItemDetailsPanelParent
    {
        void PurchaseRequested(MORVShopItem? item, int count);
    }

    public MORVShopItem? ShopItem { get; private set; }

    public void Initialize(IStoreItemDetailsPanelParent? parent, MORVShopItem? item, IReadOnlyList<PricingInfo>? costs)
    {
        m_parent = parent;
        ShopItem = item;
        m_pricingData = costs;
        Refresh();
    }

    public virtual void Refresh()
    {
        m_purchaseLimitText.ShowPurchaseLimit(m_purchaseLimitTextAnchor, ShopItem);
        m_offerExpireTextAnchor?.IsActive = false;
        RefreshPrice();
        ReleaseEntries();
        ShopHelpers.CreateProductEntries(m_detailsEntryTID, m_detailsEntryParent, m_entries, ShopItem);
        m_listWindow?.PreferredHeight = Math.Min(m_entries.Sum(entry => entry.Owner.Box!.SizeDelta.Y), m_maxListHeight);
        m_titleText.SetText(ShopItem?.GetShopName());
        m_descText?.Owner.IsActive = m_descText.ShowWords(null, ShopItem?.ItemDefinition?.Appearance?.Desc);
        RefreshIcon();
    }

    [FromLayout]
    public void OnPurchaseClicked() => m_parent?.PurchaseRequested(ShopItem, 1);

    protected override void OnDeactivated()
    {
        ReleaseEntries();
        SpriteHelpers.ClearSprite(m_bundleIcon);
    }

    private void RefreshPrice()
    {
        var isSoldOut = ShopItem?.CatalogEntry is null
            ? ShopItem?.Item is null
            : ShopItem.ReachedPurchaseLimit() || ShopItem.GetNextPurchaseTime() > Session.UtcNow;

        // An item without an entry can only be looked at, so it isn't shown as sold out.
        m_soldOutAnchor?.IsActive = isSoldOut && ShopItem?.CatalogEntry is not null;
        m_btnsAnchor?.IsActive = !isSoldOut;
        m_currencyVisual?.Owner.IsActive = !isSoldOut;
        m_lockedCurrencyVisual?.Owner.IsActive = isSoldOut;
        m_currencyVisual?.Initialize(m_pricingData, ShopItem?.Item);
        m_lockedCurrencyVisual?.Initialize(m_pricingData, ShopItem?.Item);
    }

    private void RefreshIcon()
    {
        m_bundleIcon.Owner.IsActive = true;
        var own = ShopItem?.CatalogEntry?.IconIDOverride ?? tid.NULL;
        var spriteTID = own != tid.NULL ? own
            : ShopItem?.ItemDefinition is { } item ? item.Appearance?.SpriteTID ?? tid.NULL
            : GetProductIconTID();
        SpriteHelpers.UpdateSprite(m_bundleIcon, spriteTID);
        if (spriteTID != tid.NULL)
            return;

        m_bundleIcon.Owner.IsActive = false;
        if (ShopItem is { ItemDefinition: null, Item: { } wanted })
            m_bundleIcon.ShowPictureOf(wanted, () => IsLive && ShopItem?.Item == wanted);
    }

    /// <summary>Returns the icon of the first product, or 0 if it has none.</summary>
    private int GetProductIconTID() => ShopItem?.Item is not { Products: [var product, ..] } ? tid.NULL
        : Session.ItemFactory.GetCreator(product.ItemId) switch
        {
            IHasAppearance looks => looks.Appearance?.SpriteTID ?? tid.NULL,
            IHasMORVItemDefinition defined => defined.GetItemDefinition(Session.Loader)?.Appearance?.SpriteTID ?? tid.NULL,
            _ => tid.NULL,
        };

    private void ReleaseEntries() => GameObjectPool.ReleaseAllToPool(m_entries);
}
