namespace MORV.Client;

/// <summary>The tile of an offer: what is offered, and for how long. It disappears when the offer ends.</summary>
public sealed class HomeDMFeatureEntry : Component
{
    private const string INV_ITEM_UI_MARKER = nameof(HomeDMFeatureEntry);

    [FromLayout] private readonly Label m_titleText = null!;
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly CountdownTimer m_timeText = null!;
    [FromLayout] private readonly TooltipArea? m_tooltip;

    /// <summary>The parent for the offered item's own entry. If it has none, the icon shows the item.</summary>
    [FromLayout] private readonly SceneObject m_entryParent = null!;

    private IOffer? m_offer;
    private IOfferTiles? m_parent;
    private MORVShopItem? m_shopItem;
    private EntryVisual? m_entryVisual;

    public void Initialize(IOffer offer, IOfferTiles parent)
    {
        m_offer = offer;
        m_parent = parent;
        m_shopItem = offer.GetShopItem();
        Refresh();
    }

    public void Refresh()
    {
        UpdateTitle();
        UpdateIcon();
        UpdateExpireTime();
    }

    [FromLayout]
    public void OnOpenClicked()
    {
        if (m_parent is { DenyEntryClick: false })
            m_offer?.OpenOffer();
    }

    protected override void OnCreated() => m_timeText.OnCountdownComplete = UpdateExpireTime;

    protected override void OnDeactivated()
    {
        DestroyEntryVisual();
        SpriteHelpers.ClearSprite(m_icon);
    }

    /// <summary>Shows the name from the store's catalogue, otherwise the item's own name, otherwise the platform's title.</summary>
    private void UpdateTitle()
    {
        m_titleText.Owner.IsActive = m_shopItem is not null;
        var name = m_shopItem?.CatalogEntry?.DisplayNameOverride;
        if (name.IsNullOrEmpty())
            name = m_shopItem?.ItemDefinition?.Appearance?.Name;
        if (name is not null)
            m_titleText.SetText(name);
        else
            m_titleText.SetVerbatim(m_shopItem?.Item?.Title);
        m_tooltip?.Text = m_parent?.ShowsOnlyPictures == true ? name : null;
    }

    private void UpdateIcon()
    {
        DestroyEntryVisual();
        m_icon.Owner.IsActive = m_entryParent.IsActive = false;
        if (m_shopItem is null)
            return;

        // A single item is shown with its own picture, a bundle with the picture that the store has for it.
        if (m_shopItem.ItemDefinition is { Appearance: null } plain)
            Show(plain.CreateDisplayInfo(MORVDisplayInfo.NO_AMOUNT));
        else if (m_shopItem.Item is { Products: [var product] })
            Show(AccountingHelpers.GetDisplayInfos(Session, new SKUAmount(product.ItemId, product.Quantity)).OfType<MORVDisplayInfo>().FirstOrDefault());
        else if (m_shopItem.CatalogEntry is { IconIDOverride: not tid.NULL and var icon })
            ShowIcon(icon);
        else if (m_shopItem.Item is { } wanted)
            m_icon.ShowPictureOf(wanted, () => IsLive && m_shopItem?.Item == wanted);
    }

    private void Show(MORVDisplayInfo? info)
    {
        if (info is null)
            return;
        m_entryVisual = GameObjectPool.GetFromPool<EntryVisual>(info.GetScaledEntryTID(), m_entryParent);
        if (m_entryVisual is null)
        {
            ShowIcon(info.SpriteTID);
            return;
        }
        m_entryParent.IsActive = m_entryVisual.Owner.IsActive = true;
        m_entryVisual.Initialize(info, INV_ITEM_UI_MARKER);
    }

    private void ShowIcon(int spriteTID)
    {
        m_icon.ApplySprite(spriteTID);
        m_icon.Owner.IsActive = true;
    }

    private void UpdateExpireTime()
    {
        var end = m_offer?.GetExpireTime() ?? default;
        if (end <= Session.UtcNow)
            Owner.IsActive = false;
        else
            m_timeText.SetEndTime(end);
    }

    private void DestroyEntryVisual()
    {
        GameObjectPool.ReleaseToPool(m_entryVisual);
        m_entryVisual = null;
    }
}
