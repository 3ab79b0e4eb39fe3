namespace MORV.Client;

public partial class PlayerDataManager
{
    [StartsWithGame]
    private void HoldBackGainsUntilTheyHaveFlown()
    {
        Session.OnAmountTravels += SKUTravel.Queue;
        Session.TravelingAmount = SKUTravel.GetTotalAmount;
        OnCachedDataCleared += () => SKUTravel.AbortTravel(reason: null);
    }
}
