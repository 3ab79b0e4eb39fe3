namespace MORV.Client;

public partial class PlayerDataManager
{
    [StartsWithGame]
    private void HoldBackGainsUntilTheyHaveFlown()
    {
        Session.OnAmountTravels += SKUTravel.Queue;
        Session.ShownBalance = sku => CurrencyHelpers.GetCurrencyBalance(Session.GetCurrencyTemplate(sku));
        OnCachedDataCleared += () => SKUTravel.AbortTravel(reason: null);
        UIScreen.OnStateChange += LandBefore;
    }

    /// <summary>What is in the air would cross the screen that opens, and its amounts would read as part of that.</summary>
    private static void LandBefore(UIState state, UIScreen screen)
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
