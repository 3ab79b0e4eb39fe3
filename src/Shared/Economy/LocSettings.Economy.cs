namespace MORV.Shared;

// Amounts, balances and what is lacking.
public sealed partial class LocSettings
{
    public LocalizationText m_currencyInsufficentText = new();
    public LocalizationText m_notEnoughResources = new();
    public LocalizationText m_currencyMaxed = new();

    // With $AMT$.
    public LocalizationText m_currencyAmtWithX = new();
    public LocalizationText m_currencyAmtSansX = new();

    // The balance $MIN$ of $MAX$. The last two are coloured: their label must read tags.
    public LocalizationText m_currencyMinMaxClear = new();
    public LocalizationText m_currencyMinMaxInsufficent = new();
    public LocalizationText m_currencyMinMaxSufficent = new();

    // Why a higher patron level is needed.
    public LocalizationText m_increaseVipForStorePurchase = new();
    public LocalizationText m_increaseVipToClaim = new();
    public LocalizationText m_increaseVipForAdditionalAttempts = new();
    public LocalizationText m_increaseVipToUnlockAutoWin = new();
    public LocalizationText m_increaseVipForAdditionalPurchases = new();
}
