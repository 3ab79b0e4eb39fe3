namespace MORV.Shared;

// Prices, and why something can't be bought.
public sealed partial class LocSettings
{
    public LocalizationText m_purchaseCountExceeded = new();
    public LocalizationText m_generalPurchaseError = new();
    public LocalizationText m_purchaseLimitExceeded = new();
    public LocalizationText m_purchaseOnCooldown = new();
    public LocalizationText m_purchaseRequiresGuild = new();

    // Why a purchase has failed, with the thing's name as $ITEM$: the store is closed, a part is missing, it took too long, any other.
    public LocalizationText m_offlinePurchaseText = new();
    public LocalizationText m_purchaseIncompleteText = new();
    public LocalizationText m_purchaseTimeoutText = new();
    public LocalizationText m_cancelledPurchaseText = new();

    public LocalizationText m_fillAllSlots = new();
    public LocalizationText m_freePurchasePriceText = new();

    // With $AMT$: in a currency of the game, and in money.
    public LocalizationText m_currencyPurchasePriceText = new();
    public LocalizationText m_rlmPurchasePriceText = new();

    // A banner's words, as $TEXT$.
    public LocalizationText m_textMadlibText = new();

    [ReorderableListField] private readonly List<KeyLocalizationTextEntry> m_shopCategoryTitles = [];

    public LocalizationText? GetShopCategoryText(string categoryName) =>
        m_shopCategoryTitles.Find(entry => entry.m_string == categoryName)?.m_text;

    public sealed class KeyLocalizationTextEntry
    {
        public string m_string = "";
        public LocalizationText m_text = new();
    }
}
