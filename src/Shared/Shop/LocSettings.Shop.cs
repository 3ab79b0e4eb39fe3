namespace MORV.Shared;

// Prices, and the reasons why something can't be bought.
public sealed partial class LocSettings
{
    public LocalizationText m_purchaseCountExceeded = new();
    public LocalizationText m_generalPurchaseError = new();
    public LocalizationText m_purchaseLimitExceeded = new();
    public LocalizationText m_purchaseOnCooldown = new();
    public LocalizationText m_purchaseRequiresGuild = new();

    // Why a purchase has failed: the store is closed, a part of the bundle is missing, there was a time-out, or any other reason. ITEM is
    // the item's name.
    public LocalizationText m_offlinePurchaseText = new();
    public LocalizationText m_purchaseIncompleteText = new();
    public LocalizationText m_purchaseTimeoutText = new();
    public LocalizationText m_cancelledPurchaseText = new();

    public LocalizationText m_fillAllSlots = new();
    public LocalizationText m_freePurchasePriceText = new();

    // With the parameter AMT, for prices in game currencies and in real money.
    public LocalizationText m_currencyPurchasePriceText = new();
    public LocalizationText m_rlmPurchasePriceText = new();

    // The text of a banner, as the parameter TEXT.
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
