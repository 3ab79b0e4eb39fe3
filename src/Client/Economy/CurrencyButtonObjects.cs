namespace MORV.Client;

/// <summary>A button that buys: what it does, then the price.</summary>
public sealed class CurrencyButtonObjects : ButtonObjects
{
    private readonly CurrencyBalanceVisual? m_interactiveCurrencyBalance, m_nonInteractiveCurrencyBalance;

    private CurrencyAmount? m_price;

    /// <param name="price">Null: there is nothing to pay, or nothing to buy.</param>
    public void Initialize(LocalizationText caption, CurrencyAmount? price, bool interactable, MadlibBlock? values = null)
    {
        m_price = price;
        SetCaption(caption, values);
        SetInteractable(interactable);
    }

    public override void SetInteractable(bool value)
    {
        base.SetInteractable(value);
        m_interactiveCurrencyBalance?.Initialize(m_price);
        m_nonInteractiveCurrencyBalance?.Initialize(m_price);
    }
}
