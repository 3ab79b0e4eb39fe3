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

    /// <summary>What a board pays when it was left already has no screen there that would let it fly: it counts at once.</summary>
    private static void HoldBack(string sku, string reason, int amount)
    {
        var isOfBoard = BoardGoalSources.Contains(reason) || BoardGains.Sources.Contains(reason);
        if (!isOfBoard || !IsInHub)
            SKUTravel.Queue(sku, reason, amount);
    }

    /// <summary>What is in the air would cross the screen that opens, and its amounts would read as part of that.</summary>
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
