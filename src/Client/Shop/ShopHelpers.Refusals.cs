namespace MORV.Client;

// Why the player can't buy something, and which offers still last.
public static partial class ShopHelpers
{
    /// <summary>Tells the player why they can't buy it, if so. What they can't have anyway they needn't save for.</summary>
    /// <param name="canPurchase">Gets whether to look at the cost.</param>
    /// <returns>True: they can, and nothing was shown.</returns>
    public static bool TestPurchase(
        Func<bool, CanPurchaseFailReason> canPurchase, MORVShopItem? shopItem, IEnumerable<PricingInfo>? purchaseCost) =>
        ShowError(canPurchase(false), shopItem, purchaseCost) && ShowError(canPurchase(true), shopItem, purchaseCost);

    /// <returns>True: there is no reason, and nothing was shown.</returns>
    public static bool ShowError(CanPurchaseFailReason failReason, MORVShopItem? shopItem, IEnumerable<PricingInfo>? purchaseCost)
    {
        var texts = Session.LocSettings;
        switch (failReason)
        {
            case CanPurchaseFailReason.None:
                return true;
            case CanPurchaseFailReason.CantAfford:
                // An offer that stands in no store has a price of its own.
                var price = purchaseCost?.FirstOrDefault() ?? new(shopItem?.Item?.GetCurrentSalePrice() ?? 0, shopItem?.Item?.CurrencyType ?? "");
                NotEnoughCurrencyUI.OpenUI(new CurrencyAmount(price.m_currencyID ?? "", int.CreateSaturating(price.m_currentPrice)), 1, null);
                break;
            case CanPurchaseFailReason.NeedVIPLevel:
                NotEnoughVipUI.OpenUI(shopItem?.CatalogEntry?.m_vipLevel ?? 0, texts.m_increaseVipForStorePurchase, showGoToVipButton: true);
                break;
            case CanPurchaseFailReason.NeedGuildLevel when Session.Identity.PrivateGuildData is not null:
                NotEnoughGuildLevelUI.OpenUI(shopItem?.CatalogEntry?.m_guildLevel ?? 0);
                break;
            default:
                MessageBox.OK(failReason switch
                {
                    CanPurchaseFailReason.PurchaseCountExceeded => texts.m_purchaseCountExceeded,
                    CanPurchaseFailReason.OnCooldown => texts.m_purchaseOnCooldown,
                    CanPurchaseFailReason.PurchaseLimitExceeeded => texts.m_purchaseLimitExceeded,
                    CanPurchaseFailReason.NeedGuildLevel => texts.m_purchaseRequiresGuild,
                    _ => texts.m_generalPurchaseError,
                });
                break;
        }
        return false;
    }

    /// <summary>The offer that the player has of this very entry, not of one that is like it; null: none.</summary>
    public static OfferPopupInitData? GetTimedOffer(CatalogEntry? catalogEntry) => catalogEntry is null ? null
        : CoreManagers.FindManager<ICurrentOffers>()?.CurrentOffers.FirstOrDefault(offer => offer.TimedOffer?.OfferEntry == catalogEntry);

    /// <summary>One that ends just now still lasts.</summary>
    public static bool IsOfferExpired(OfferPopupInitData offer) => offer.GetExpireTime() < Session.UtcNow;
}
