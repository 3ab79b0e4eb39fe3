namespace MORV.Client;

/// <summary>A button that buys: what it does, then the price.</summary>
public class CurrencyButtonObjects : ButtonObjects
{
    private readonly CurrencyBalanceVisual? m_interactiveCurrencyBalance, m_nonInteractiveCurrencyBalance;

    /// <param name="price">Null: there is nothing to pay, or nothing to buy.</param>
    public void Initialize(LocalizationText caption, CurrencyAmount? price, bool interactable, MadlibBlock? values = null)
    {
        SetCaption(caption, values);
        SetInteractable(interactable);
        Initialize(price, showAmtOnly: true, colorize: true, BalanceDisplayType.On);
    }

    /// <summary>What the player can't pay isn't the thing to do next, though a click may still say where more is found.</summary>
    public void SetLit(bool canPay) => SetStyle(canPay ? "primary" : "secondary");

    public void Initialize(CurrencyAmount? price, bool showAmtOnly, bool colorize, BalanceDisplayType balanceDisplay) =>
        ForBoth(visual => visual.Initialize(price, showAmtOnly, colorize, balanceDisplay));

    /// <summary>Also says what a click on each face does.</summary>
    public void Initialize(
        Action? initial, Action? interactable, Action? nonInteractable,
        CurrencyAmount? price, bool showAmtOnly, bool colorize, BalanceDisplayType balanceDisplay)
    {
        Initialize(initial, interactable, nonInteractable);
        Initialize(price, showAmtOnly, colorize, balanceDisplay);
    }

    /// <inheritdoc cref="Initialize(Action?, Action?, Action?, CurrencyAmount?, bool, bool, BalanceDisplayType)"/>
    public void Initialize(
        Action? initial, Action? interactable, Action? nonInteractable,
        CurrencyTemplate? template, int requiredAmount, BalanceDisplayType balanceDisplay, bool showAmtOnly, bool colorize)
    {
        Initialize(initial, interactable, nonInteractable);
        ForBoth(visual => visual.Initialize(template, requiredAmount, balanceDisplay, showAmtOnly, colorize));
    }

    /// <summary>With a range.</summary>
    public void Initialize(
        Action? initial, Action? interactable, Action? nonInteractable,
        CurrencyTemplate? template, int min, int max, BalanceDisplayType balanceDisplay)
    {
        Initialize(initial, interactable, nonInteractable);
        ForBoth(visual => visual.Initialize(template, min, max, balanceDisplay));
    }

    public override void SetInteractable(bool value)
    {
        base.SetInteractable(value);
        ForBoth(visual => visual.Refresh());
    }

    private void ForBoth(Action<CurrencyBalanceVisual> show)
    {
        foreach (var visual in (CurrencyBalanceVisual?[])[m_interactiveCurrencyBalance, m_nonInteractiveCurrencyBalance])
        {
            if (visual is not null)
                show(visual);
        }
    }
}
