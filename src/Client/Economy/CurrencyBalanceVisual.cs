namespace MORV.Client;

/// <summary>An amount of a currency with its picture: a price, a balance, a balance against a price, or a range.</summary>
public class CurrencyBalanceVisual : Component
{
    public enum DisplayMode { Amt, MinMax }

    [FromLayout] private readonly PriceIcon? m_priceIcon;

    /// <summary>The label for a single amount.</summary>
    [FromLayout] private readonly Label? m_amountText;

    /// <summary>The label for a pair of amounts.</summary>
    [FromLayout] private readonly Label? m_minMaxText;

    /// <summary>If the layout doesn't set it, this component's own object is used.</summary>
    [FromLayout] private readonly SceneObject? m_balanceAnchor;

    [FromLayout] private readonly SceneObject? m_notMaxedOutAnchor, m_maxedOutAnchor;

    /// <summary>
    /// Whether the currency is forgotten when the object is deactivated. False for parts that are initialized once and shown repeatedly.
    /// </summary>
    [FromLayout] private readonly bool m_clearOnDisable = true;

    /// <summary>Whether "×5" is shown instead of "5".</summary>
    [FromLayout] private readonly bool m_showAmountWithX = true;

    /// <summary>Whether the price is hidden if there is nothing to pay.</summary>
    [FromLayout] private readonly bool m_disableCostIfZeroOrNull;

    private DisplayMode m_displayMode;
    private BalanceDisplayType m_balanceDisplay;
    private int m_min, m_max, m_requiredAmount;
    private bool m_showAmtOnly, m_colorize;

    public CurrencyTemplate? CurrencyTemplate { get; private set; }

    private static LocSettings Texts => Session.LocSettings;

    /// <summary>Whether the player's balance affects what is shown, either as a number or through the colour.</summary>
    private bool DependsOnBalance => m_displayMode == DisplayMode.Amt && m_balanceDisplay == BalanceDisplayType.On && (m_colorize || !m_showAmtOnly);

    /// <param name="amount">Null changes nothing, but hides the price if that is how free things are shown.</param>
    /// <param name="showAmtOnly">False to show the player's balance in front of the amount.</param>
    /// <param name="colorize">Whether the colour shows if the player has enough.</param>
    public virtual void Initialize(
        CurrencyAmount? amount, bool showAmtOnly = true, bool colorize = true, BalanceDisplayType balanceDisplay = BalanceDisplayType.On)
    {
        if (amount is null)
            HideIfFree(isFree: true);
        else
            Initialize(amount.ID, amount.Amount, balanceDisplay, showAmtOnly, colorize);
    }

    /// <inheritdoc cref="Initialize(CurrencyAmount?, bool, bool, BalanceDisplayType)"/>
    public virtual void Initialize(
        string? currencyID, int requiredAmount, BalanceDisplayType balanceDisplay, bool showAmtOnly, bool colorize) =>
        Initialize(Session.GetCurrencyTemplate(currencyID), requiredAmount, balanceDisplay, showAmtOnly, colorize);

    /// <inheritdoc cref="Initialize(CurrencyAmount?, bool, bool, BalanceDisplayType)"/>
    public virtual void Initialize(
        CurrencyTemplate? template, int requiredAmount, BalanceDisplayType balanceDisplay, bool showAmtOnly, bool colorize)
    {
        CurrencyTemplate = template;
        m_displayMode = DisplayMode.Amt;
        m_balanceDisplay = balanceDisplay;
        m_requiredAmount = requiredAmount;
        m_showAmtOnly = showAmtOnly;
        m_colorize = colorize;
        Refresh();
    }

    /// <summary>Shows a range.</summary>
    [PublicAPI]
    public void Initialize(string? currencyID, int min, int max, BalanceDisplayType balanceDisplay) =>
        Initialize(Session.GetCurrencyTemplate(currencyID), min, max, balanceDisplay);

    /// <inheritdoc cref="Initialize(string?, int, int, BalanceDisplayType)"/>
    public void Initialize(CurrencyTemplate? template, int min, int max, BalanceDisplayType balanceDisplay)
    {
        CurrencyTemplate = template;
        m_displayMode = DisplayMode.MinMax;
        m_balanceDisplay = balanceDisplay;
        m_min = min;
        m_max = max;
        Refresh();
    }

    public void Refresh()
    {
        m_priceIcon?.Initialize(CurrencyTemplate, amount: m_requiredAmount);
        if (m_balanceDisplay != BalanceDisplayType.Default)
            (m_balanceAnchor ?? Owner).IsActive = m_balanceDisplay != BalanceDisplayType.Off;
        if (m_balanceDisplay == BalanceDisplayType.Maxed)
        {
            ShowTexts(isPair: false);
            m_amountText.SetText(Texts.CurrencyMaxed);
        }
        else if (m_balanceDisplay == BalanceDisplayType.On && m_displayMode == DisplayMode.MinMax)
        {
            SetMinMax(m_min, m_max);
        }
        else if (m_balanceDisplay == BalanceDisplayType.On)
        {
            SetAmount(m_requiredAmount, m_showAmtOnly, m_colorize);
        }
        HideIfFree(CurrencyTemplate is null || m_displayMode == DisplayMode.Amt && m_requiredAmount == 0);
        SetMaxedOut(false);
    }

    public void SetAmount(int amount, bool showAmtOnly, bool colorize)
    {
        var balance = CurrencyHelpers.GetCurrencyBalanceSansTraveling(CurrencyTemplate);
        var isPair = !showAmtOnly && CurrencyTemplate is not null;
        ShowTexts(isPair);
        if (isPair)
        {
            var caption = !colorize || (amount, balance) == (0, 0) ? Texts.CurrencyMinMaxClear
                : balance < amount ? Texts.CurrencyMinMaxInsufficent
                : Texts.CurrencyMinMaxSufficent;
            ShowPair(caption, balance, amount);
            return;
        }

        var shown = showAmtOnly ? amount : 0;
        m_amountText.SetText(
            m_showAmountWithX ? Texts.CurrencyAmtWithX : Texts.CurrencyAmtSansX,
            MadlibBlock.WithWords("AMT", () => Texts.GetTextForNumber(shown)));
        m_amountText?.Color = Theme.Color(colorize && balance < shown ? "health" : "cream");
    }

    public void SetMinMax(int min, int max)
    {
        ShowTexts(isPair: true);
        ShowPair(Texts.CurrencyMinMaxClear, min, max);
    }

    public void SetMaxedOut(bool value)
    {
        m_maxedOutAnchor?.IsActive = value;
        m_notMaxedOutAnchor?.IsActive = !value;
    }

    [PublicAPI]
    public void PromptForConsume(Action onConsumeConfirmed) => CurrencyTemplate?.ShowConsumePrompt(onConsumeConfirmed);

    [PublicAPI]
    public void HideIconAndAmount()
    {
        m_amountText?.Owner.IsActive = false;
        m_minMaxText?.Owner.IsActive = false;
        m_priceIcon?.HideIcon();
    }

    public void OnEntryClicked() => OnScreen.Of<IInspectable>(CurrencyTemplate)?.ShowGenericInspector();

    protected override void OnActivated()
    {
        // The picture was released when the object was deactivated.
        if (CurrencyTemplate is not null)
            m_priceIcon?.Initialize(CurrencyTemplate, amount: m_requiredAmount);
        FollowBalance();
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), FollowBalance);
    }

    protected override void OnDeactivated()
    {
        if (m_clearOnDisable)
            CurrencyTemplate = null;
    }

    private void FollowBalance()
    {
        if (CurrencyTemplate is not null && DependsOnBalance)
            SetAmount(m_requiredAmount, m_showAmtOnly, m_colorize);
    }

    private void ShowTexts(bool isPair)
    {
        m_amountText?.Owner.IsActive = !isPair;
        m_minMaxText?.Owner.IsActive = isPair;
    }

    private void ShowPair(LocalizationText caption, int min, int max) => m_minMaxText.SetText(
        caption,
        MadlibBlock.WithWords("MIN", () => Texts.GetTextForNumber(min)).AddWords("MAX", () => Texts.GetTextForNumber(max)));

    private void HideIfFree(bool isFree)
    {
        if (m_disableCostIfZeroOrNull && isFree)
            (m_balanceAnchor ?? Owner).IsActive = false;
    }
}
