namespace MORV.Client;

// Why the player can't buy an item, and which offers haven't expired.
public static partial class ShopHelpers
{
    /// <summary>
    /// If the player can't buy the item, shows why. The price is checked last, so that nobody saves up for something they can't get anyway.
    /// </summary>
    /// <param name="canPurchase">Receives whether to check the price as well.</param>
    /// <returns>True if the player can buy it. Nothing is shown then.</returns>
    public static bool TestPurchase(
        Func<bool, CanPurchaseFailReason> canPurchase, MORVShopItem? shopItem, IEnumerable<PricingInfo>? purchaseCost) =>
        ShowError(canPurchase(false), shopItem, purchaseCost) && ShowError(canPurchase(true), shopItem, purchaseCost);

    /// <returns>True if there is no reason. Nothing is shown then.</returns>
    public static bool ShowError(CanPurchaseFailReason failReason, MORVShopItem? shopItem, IEnumerable<PricingInfo>? purchaseCost)
    {
        var texts = Session.LocSettings;
        switch (failReason)
        {
            case CanPurchaseFailReason.None:
                return true;
            case CanPurchaseFailReason.CantAfford:
                // An offer that doesn't belong to a store has a price of its own.
                NotEnoughCurrencyUI.OpenUI(
                    purchaseCost is null ? shopItem?.Item?.CurrencyType : purchaseCost.FirstOrDefault().m_currencyID, numTimesToBuy: 1);
                break;
            case CanPurchaseFailReason.NeedVIPLevel:
                NotEnoughVipUI.OpenUI(shopItem?.CatalogEntry?.VIPLevel ?? 0, texts.IncreaseVipForStorePurchase, showGoToVipButton: true);
                break;
            case CanPurchaseFailReason.NeedGuildLevel when MORVGuildManager.Instance.LocalGuildInfo is not null:
                NotEnoughGuildLevelUI.OpenUI(shopItem?.CatalogEntry?.GuildLevel ?? 0);
                break;
            default:
                MessageBox.OK(failReason switch
                {
                    CanPurchaseFailReason.PurchaseCountExceeded => texts.PurchaseCountExceeded,
                    CanPurchaseFailReason.OnCooldown => texts.PurchaseOnCooldown,
                    CanPurchaseFailReason.PurchaseLimitExceeeded => texts.PurchaseLimitExceeded,
                    CanPurchaseFailReason.NeedGuildLevel => texts.PurchaseRequiresGuild,
                    _ => texts.GeneralPurchaseError,
                });
                break;
        }
        return false;
    }

    /// <summary>Returns the player's offer for exactly this entry, not for a similar one. Null if there is none.</summary>
    public static OfferPopupInitData? GetTimedOffer(CatalogEntry? catalogEntry) => catalogEntry is null ? null
        : CoreManagers.FindManager<ICurrentOffers>()?.CurrentOffers.FirstOrDefault(offer => offer.TimedOffer?.OfferEntry == catalogEntry);

    /// <summary>An offer that expires at this very moment is still valid.</summary>
    public static bool IsOfferExpired(OfferPopupInitData offer) => offer.GetExpireTime() < Session.UtcNow;
}
