namespace MORV.Client;

/// <summary>A currency among rewards or costs, with its amount.</summary>
public class CurrencyEntry : EntryVisual
{
    [FromLayout] private readonly CurrencyBalanceVisual? m_currencyBalanceVisual;

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        if (displayInfo is not AppearanceDisplayInfo info)
            return;

        CreateDisplayInfoOverlay(info.GetEntryOverlayTID());
        var template = info.OriginalObject as CurrencyTemplate;
        if (info.IsVariableAmount)
            m_currencyBalanceVisual?.Initialize(template, info.MinAmount, info.MaxAmount, info.BalanceDisplay);
        else
            m_currencyBalanceVisual?.Initialize(template, info.MinAmount, info.BalanceDisplay, showAmtOnly: true, colorize: false);
    }

    /// <summary>Shows a range.</summary>
    [PublicAPI]
    public void Initialize(CurrencyTemplate? template, int min, int max, BalanceDisplayType balanceDisplay)
    {
        if (template is not null)
            m_currencyBalanceVisual?.Initialize(template, min, max, balanceDisplay);
    }

    /// <param name="amount">For the stash's XP, 0 stands for the amount on the player's board.</param>
    public void Initialize(CurrencyTemplate? template, int amount, BalanceDisplayType balanceDisplay, bool showAmtOnly)
    {
        if (template is null)
            return;
        var shown = amount == 0 && template.ProductID == AccountingHelpers.STASH_XP_CURRENCY ? StashHelpers.GetBoardStashXP() : amount;
        m_currencyBalanceVisual?.Initialize(template, shown, balanceDisplay, showAmtOnly, colorize: true);
    }

    public override void DefaultClickAction() => m_currencyBalanceVisual?.OnEntryClicked();
}
