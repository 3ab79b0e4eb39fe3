namespace MORV.Shared;

// Prices, and the reasons why something can't be bought.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_purchaseCountExceeded = new();
    private readonly LocalizationText m_generalPurchaseError = new();
    private readonly LocalizationText m_purchaseLimitExceeded = new();
    private readonly LocalizationText m_purchaseOnCooldown = new();
    private readonly LocalizationText m_purchaseRequiresGuild = new();

    // Why a purchase has failed: the store is closed, a part of the bundle is missing, there was a time-out, or any other reason. ITEM is
    // the item's name.
    private readonly LocalizationText m_offlinePurchaseText = new();
    private readonly LocalizationText m_purchaseIncompleteText = new();
    private readonly LocalizationText m_purchaseTimeoutText = new();
    private readonly LocalizationText m_cancelledPurchaseText = new();

    private readonly LocalizationText m_fillAllSlots = new();
    private readonly LocalizationText m_freePurchasePriceText = new();

    // With the parameter AMT, for prices in game currencies and in real money.
    private readonly LocalizationText m_currencyPurchasePriceText = new();
    private readonly LocalizationText m_rlmPurchasePriceText = new();

    // The text of a banner, as the parameter TEXT.
    private readonly LocalizationText m_textMadlibText = new();

    [ReorderableListField] private readonly List<KeyLocalizationTextEntry> m_shopCategoryTitles = [];

    public LocalizationText PurchaseCountExceeded => m_purchaseCountExceeded;
    public LocalizationText GeneralPurchaseError => m_generalPurchaseError;
    public LocalizationText PurchaseLimitExceeded => m_purchaseLimitExceeded;
    public LocalizationText PurchaseOnCooldown => m_purchaseOnCooldown;
    public LocalizationText PurchaseRequiresGuild => m_purchaseRequiresGuild;
    public LocalizationText OfflinePurchaseText => m_offlinePurchaseText;
    public LocalizationText PurchaseIncompleteText => m_purchaseIncompleteText;
    public LocalizationText PurchaseTimeoutText => m_purchaseTimeoutText;
    public LocalizationText CancelledPurchaseText => m_cancelledPurchaseText;
    public LocalizationText FillAllSlots => m_fillAllSlots;
    public LocalizationText FreePurchasePriceText => m_freePurchasePriceText;
    public LocalizationText CurrencyPurchasePriceText => m_currencyPurchasePriceText;
    public LocalizationText RLMPurchasePriceText => m_rlmPurchasePriceText;
    public LocalizationText TextMadlibText => m_textMadlibText;

    [PublicAPI]
    public LocalizationText? GetShopCategoryText(string categoryName) =>
        m_shopCategoryTitles.Find(entry => entry.Key == categoryName)?.Text;

    public sealed class KeyLocalizationTextEntry : AutoPropertyBase
    {
        private readonly string m_string = "";
        private readonly LocalizationText m_text = new();

        public string Key => m_string;
        public LocalizationText Text => m_text;
    }
}
