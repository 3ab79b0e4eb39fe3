using Platform.Store;

namespace MORV.Client;

/// <summary>A price in the shop: "free", or an amount with its currency, next to the former price, which is crossed out.</summary>
public sealed class ShopCurrencyVisual : Component
{
    [FromLayout] private readonly PriceIcon? m_priceIcon;
    [FromLayout] private readonly SceneObject m_freeAnchor = null!, m_notFreeAnchor = null!, m_strikeOutPriceAnchor = null!;
    [FromLayout] private readonly Label m_strikeOutPriceText = null!, m_normalPriceText = null!;

    /// <summary>The button that opens the currency's details, and its mark. Only used where the price isn't part of a buy button.</summary>
    [FromLayout] private readonly SceneObject? m_inspectMark, m_inspectButton;

    private CurrencyTemplate? m_currencyTemplate;
    private decimal m_price;

    private static LocSettings Texts => Session.LocSettings;

    /// <param name="storeItem">Its own price is used if the other one has no currency.</param>
    public void Initialize(PricingInfo pricingData, Item? storeItem)
    {
        if (storeItem is not null && string.IsNullOrEmpty(pricingData.m_currencyID))
        {
            Initialize(storeItem);
            return;
        }

        var isFree = pricingData.IsFree || pricingData.m_currentPrice == 0;
        SetIsFree(isFree);
        m_currencyTemplate = Session.GetCurrencyTemplate(pricingData.m_currencyID);
        m_priceIcon?.Initialize(m_currencyTemplate);
        ShowFormerPrice(pricingData.m_currentPrice, pricingData.m_originalPrice ?? pricingData.m_currentPrice);
        if (!isFree)
            ShowPrice(pricingData.m_currentPrice);
    }

    /// <summary>Shows the first of several prices.</summary>
    /// <param name="pricingData">Null for the item's own price.</param>
    public void Initialize(IEnumerable<PricingInfo>? pricingData, Item? storeItem)
    {
        if (pricingData is null)
            Initialize(storeItem);
        else
            Initialize(pricingData.FirstOrDefault(), storeItem);
    }

    /// <summary>Shows the item's own price.</summary>
    public void Initialize(Item? storeItem)
    {
        if (storeItem is null)
            return;
        SetIsFree(false);
        SetQuorvanePrice(storeItem);
    }

    public void SetIsFree(bool isFree)
    {
        m_freeAnchor.IsActive = isFree;
        m_notFreeAnchor.IsActive = !isFree;
        m_inspectMark?.IsActive = !isFree;
        m_inspectButton?.IsActive = !isFree;
        if (!isFree)
            return;
        m_strikeOutPriceAnchor.IsActive = false;
        m_normalPriceText.SetText(Texts.FreePurchasePriceText);
        m_price = 0;
        ShowWhetherAffordable();
    }

    /// <summary>Shows the price from the platform's catalogue. A sale price of 0 isn't shown as a discount.</summary>
    public void SetQuorvanePrice(Item? storeItem)
    {
        if (storeItem is null)
            return;
        m_currencyTemplate = Session.GetCurrencyTemplate(storeItem.CurrencyType);
        m_priceIcon?.Initialize(m_currencyTemplate);
        var sale = storeItem.GetCurrentSalePrice();
        ShowFormerPrice(sale, sale != 0 ? Math.Max(sale, storeItem.Cost) : sale);
        ShowPrice(sale);
    }

    [FromLayout]
    public void OnEntryClicked() => OnScreen.Of<IInspectable>(m_currencyTemplate)?.ShowGenericInspector();

    protected override void OnActivated()
    {
        // The icon was released when the object was deactivated.
        if (m_currencyTemplate is not null)
            m_priceIcon?.Initialize(m_currencyTemplate);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), ShowWhetherAffordable);
        ShowWhetherAffordable();
    }

    private static MadlibBlock Amount(decimal price)
    {
        var shown = price > int.MaxValue ? int.MaxValue : (int)price;
        return MadlibBlock.WithWords("AMT", () => Texts.GetTextForNumber(shown));
    }

    private void ShowFormerPrice(decimal price, decimal before)
    {
        m_strikeOutPriceAnchor.IsActive = before != price;
        m_strikeOutPriceText.SetText(Texts.CurrencyPurchasePriceText, Amount(before));
    }

    private void ShowPrice(decimal price)
    {
        m_normalPriceText.SetText(Texts.CurrencyPurchasePriceText, Amount(price));
        m_price = price;
        ShowWhetherAffordable();
    }

    private void ShowWhetherAffordable() => m_normalPriceText.Color =
        m_price > 0 && !Session.CanSpendAmount(m_currencyTemplate?.ProductID, m_price) ? Theme.Color("health") : Theme.Color("white");
}
