namespace MORV.Client;

/// <summary>The screen that shows a single offer, which can be bought or closed.</summary>
public sealed class OfferPopupUI : Component, ShopDisplayPanel.IPanelParent
{
    [FromLayout] private readonly ShopDisplayPanel? m_shopDisplayPanel;

    public OfferPopupInitData? Offer { get; private set; }

    [PublicAPI] public DateTime? ExpireTime => Offer?.GetExpireTime();

    public MORVShopFrameworkClient? Framework => Offer?.Framework;

    /// <returns>Null if there is no offer, or if the screen couldn't be opened.</returns>
    public static OfferPopupUI? OpenUI(OfferPopupInitData? offer)
    {
        if (offer is null)
            return null;
        var screen = UIManager.OpenTracked<OfferPopupUI>(LayoutFor(offer));
        screen?.InitOffer(offer);
        return screen;
    }

    public void InitOffer(OfferPopupInitData offer)
    {
        Offer = offer;
        m_shopDisplayPanel?.Initialize(this, offer.GetShopItem());
    }

    public IReadOnlyList<PricingInfo>? GetPurchaseCost(MORVShopItem? item) => Offer?.GetPurchaseCost();

    /// <summary>Always allows the purchase, which then fails by itself if the player can't pay.</summary>
    public CanPurchaseFailReason CanPurchase(MORVShopItem? item, int count, bool checkCost) => CanPurchaseFailReason.None;

    public void PurchaseItem(ShopDisplayPanel? itemPanel, int count) => Offer?.PurchaseOffer(count, ItemPurchased);

    public void ItemPurchased(bool purchased)
    {
        if (purchased)
            UIManager.CloseUI(this);
    }

    /// <summary>Also keeps the offer from opening by itself again.</summary>
    [FromLayout]
    public void OnClickClose()
    {
        Offer?.DismissOffer();
        UIManager.CloseUI(this);
    }

    private static int LayoutFor(OfferPopupInitData offer)
    {
        var settings = MORVUISettings.Instance;
        var item = offer.GetShopItem();
        if (Session.ShopSettings.GetSKUCombbatant(offer.OfferSKU) == tid.NULL && ShopHelpers.GetCombatantInShopItem(item) is null)
            return settings.OfferPopupTID;
        return item.Item?.CurrencyType == AccountingHelpers.FAVOURS_CURRENCY
            ? settings.CharacterDragonOfferPopupTID
            : settings.CharacterOfferPopupTID;
    }
}
