namespace MORV.Shared;

// Texts for amounts and balances, and for when the player doesn't have enough.
public sealed partial class LocSettings
{
    public LocalizationText m_currencyInsufficentText = new();
    public LocalizationText m_notEnoughResources = new();
    public LocalizationText m_currencyMaxed = new();

    // These contain $AMT$.
    public LocalizationText m_currencyAmtWithX = new();
    public LocalizationText m_currencyAmtSansX = new();

    // The balance $MIN$ of $MAX$. The last two contain colour tags, so their label must support tags.
    public LocalizationText m_currencyMinMaxClear = new();
    public LocalizationText m_currencyMinMaxInsufficent = new();
    public LocalizationText m_currencyMinMaxSufficent = new();

    // Why a higher VIP level is needed.
    public LocalizationText m_increaseVipForStorePurchase = new();
    public LocalizationText m_increaseVipToClaim = new();
    public LocalizationText m_increaseVipForAdditionalAttempts = new();
    public LocalizationText m_increaseVipToUnlockAutoWin = new();
    public LocalizationText m_increaseVipForAdditionalPurchases = new();
}
