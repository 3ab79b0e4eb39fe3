namespace MORV.Client;

/// <summary>A button for a purchase, with its caption and the price.</summary>
public class CurrencyButtonObjects : ButtonObjects
{
    [FromLayout] private readonly CurrencyBalanceVisual? m_interactiveCurrencyBalance, m_nonInteractiveCurrencyBalance;

    /// <param name="price">Null if there is nothing to pay or nothing to buy.</param>
    public void Initialize(LocalizationText caption, CurrencyAmount? price, bool interactable, MadlibBlock? values = null)
    {
        SetCaption(caption, values);
        SetInteractable(interactable);
        Initialize(price, showAmtOnly: true, colorize: true, BalanceDisplayType.On);
    }

    /// <summary>Highlights the button only if the player can pay. Otherwise a click may still tell them where to get more.</summary>
    public void SetLit(bool canPay) => SetStyle(canPay ? "primary" : "secondary");

    public void Initialize(CurrencyAmount? price, bool showAmtOnly, bool colorize, BalanceDisplayType balanceDisplay) =>
        ForBoth(visual => visual.Initialize(price, showAmtOnly, colorize, balanceDisplay));

    /// <summary>Also sets what a click does in each state of the button.</summary>
    public void Initialize(
        Action? initial, Action? interactable, Action? nonInteractable,
        CurrencyAmount? price, bool showAmtOnly, bool colorize, BalanceDisplayType balanceDisplay)
    {
        Initialize(initial, interactable, nonInteractable);
        Initialize(price, showAmtOnly, colorize, balanceDisplay);
    }

    /// <inheritdoc cref="Initialize(Action?, Action?, Action?, CurrencyAmount?, bool, bool, BalanceDisplayType)"/>
    [PublicAPI]
    public void Initialize(
        Action? initial, Action? interactable, Action? nonInteractable,
        CurrencyTemplate? template, int requiredAmount, BalanceDisplayType balanceDisplay, bool showAmtOnly, bool colorize)
    {
        Initialize(initial, interactable, nonInteractable);
        ForBoth(visual => visual.Initialize(template, requiredAmount, balanceDisplay, showAmtOnly, colorize));
    }

    /// <summary>Shows a range in place of a price.</summary>
    [PublicAPI]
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
