namespace MORV.Shared;

// Texts for amounts and balances, and for when the player doesn't have enough.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_currencyInsufficentText = new();
    private readonly LocalizationText m_notEnoughResources = new();
    private readonly LocalizationText m_currencyMaxed = new();

    // These contain $AMT$.
    private readonly LocalizationText m_currencyAmtWithX = new();
    private readonly LocalizationText m_currencyAmtSansX = new();

    // The balance $MIN$ of $MAX$. The last two contain colour tags, so their label must support tags.
    private readonly LocalizationText m_currencyMinMaxClear = new();
    private readonly LocalizationText m_currencyMinMaxInsufficent = new();
    private readonly LocalizationText m_currencyMinMaxSufficent = new();

    // Why a higher VIP level is needed.
    private readonly LocalizationText m_increaseVipForStorePurchase = new();
    private readonly LocalizationText m_increaseVipToClaim = new();
    private readonly LocalizationText m_increaseVipForAdditionalAttempts = new();
    private readonly LocalizationText m_increaseVipToUnlockAutoWin = new();
    private readonly LocalizationText m_increaseVipForAdditionalPurchases = new();

    public LocalizationText CurrencyInsufficentText => m_currencyInsufficentText;
    public LocalizationText NotEnoughResources => m_notEnoughResources;
    public LocalizationText CurrencyMaxed => m_currencyMaxed;
    public LocalizationText CurrencyAmtWithX => m_currencyAmtWithX;
    public LocalizationText CurrencyAmtSansX => m_currencyAmtSansX;
    public LocalizationText CurrencyMinMaxClear => m_currencyMinMaxClear;
    public LocalizationText CurrencyMinMaxInsufficent => m_currencyMinMaxInsufficent;
    public LocalizationText CurrencyMinMaxSufficent => m_currencyMinMaxSufficent;
    public LocalizationText IncreaseVipForStorePurchase => m_increaseVipForStorePurchase;
    public LocalizationText IncreaseVipToClaim => m_increaseVipToClaim;
    public LocalizationText IncreaseVipForAdditionalAttempts => m_increaseVipForAdditionalAttempts;
    public LocalizationText IncreaseVipToUnlockAutoWin => m_increaseVipToUnlockAutoWin;
    public LocalizationText IncreaseVipForAdditionalPurchases => m_increaseVipForAdditionalPurchases;
}
