namespace MORV.Client;

public partial class PlayerDataManager
{
    [StartsWithGame]
    private void HoldBackGainsUntilTheyHaveFlown()
    {
        Session.OnAmountTravels += HoldBack;
        Session.ShownBalance = sku => CurrencyHelpers.GetCurrencyBalance(Session.GetCurrencyTemplate(sku));
        OnCachedDataCleared += () => SKUTravel.AbortTravel(reason: null);
        UIScreen.OnStateChange += EndTravelBefore;
    }

    /// <summary>
    /// Holds a gain back until it has flown to its counter. What a board pays after the player has left it counts at once, because no
    /// screen elsewhere would let it fly.
    /// </summary>
    private static void HoldBack(string sku, string reason, int amount)
    {
        var isOfBoard = reason is AccountingHelpers.BOARD_COLLECT_GOAL_REWARD or AccountingHelpers.BOUNTY_BOARD_COMPLETE_REWARD
            || BoardGains.Sources.Contains(reason);
        if (!isOfBoard || GameManager.Instance is { CurrentGamePhase: BoardGamePhase, NextGamePhase: null })
            SKUTravel.Queue(sku, reason, amount);
    }

    /// <summary>Ends all flights before a screen opens. Otherwise they would cross it, and their amounts would look like a part of it.</summary>
    private static void EndTravelBefore(UIState state, UIScreen screen)
    {
        if (state != UIState.Opening || !screen.CoversTable)
            return;
        SKUTravel.LandAll();
        foreach (var open in UIManager.Instance.OpenUIs.Where(open => open.ParentTag == SKUTravel.CANVAS).ToList())
        {
            if (open.Owner.Get<FloatTextUI>() is { } amount)
                UIManager.CloseUI(amount);
        }
    }
}
