namespace MORV.Client;

/// <summary>One offer in full, which can be bought or left.</summary>
public sealed class OfferPopupUI : Component, ShopDisplayPanel.IPanelParent
{
    private readonly ShopDisplayPanel? m_shopDisplayPanel;

    public OfferPopupInitData? Offer { get; private set; }

    public DateTime? ExpireTime => Offer?.GetExpireTime();

    public MORVShopFrameworkClient? Framework => Offer?.Framework;

    /// <returns>Null: there is no offer, or no room for it.</returns>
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

    public CanPurchaseFailReason CanPurchase(MORVShopItem? item, int count, bool checkCost) =>
        item?.CanPurchase(Framework, count, checkCost) ?? CanPurchaseFailReason.None;

    public void PurchaseItem(ShopDisplayPanel? itemPanel, int count) => Offer?.PurchaseOffer(count, ItemPurchased);

    public void ItemPurchased(bool purchased)
    {
        if (purchased)
            UIManager.CloseUI(this);
    }

    /// <summary>It doesn't come up by itself again.</summary>
    public void OnClickClose()
    {
        Offer?.DismissOffer();
        UIManager.CloseUI(this);
    }

    private static int LayoutFor(OfferPopupInitData offer)
    {
        var (settings, item) = (MORVUISettings.Instance, offer.GetShopItem());
        if (Session.ShopSettings.GetSKUCombbatant(offer.OfferSKU) == tid.NULL && ShopHelpers.GetCombatantInShopItem(item) is null)
            return settings.m_offerPopupTID;
        return item.Item?.CurrencyType == AccountingHelpers.FAVOURS_CURRENCY
            ? settings.m_characterDragonOfferPopupTID
            : settings.m_characterOfferPopupTID;
    }
}
