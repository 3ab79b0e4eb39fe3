namespace MORV.Client;

public partial class PlayerDataManager
{
    [StartsWithGame]
    private void HoldBackGainsUntilTheyHaveFlown()
    {
        Session.OnAmountTravels += SKUTravel.Queue;
        Session.ShownBalance = sku => CurrencyHelpers.GetCurrencyBalance(Session.GetCurrencyTemplate(sku));
        OnCachedDataCleared += () => SKUTravel.AbortTravel(reason: null);
    }
}
