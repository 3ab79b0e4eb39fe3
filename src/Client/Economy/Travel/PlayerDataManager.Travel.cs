namespace MORV.Client;

public partial class PlayerDataManager
{
    [StartsWithGame]
    private void HoldBackGainsUntilTheyHaveFlown()
    {
        Session.OnAmountTravels += SKUTravel.Queue;
        OnCachedDataCleared += () => SKUTravel.AbortTravel(reason: null);
    }
}
