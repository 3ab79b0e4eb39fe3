namespace MORV.Client;

/// <summary>The way to the shop, and to a certain store in it.</summary>
[Opens(HomePhase.Destination.Store, HomePhase.Destination.Market)]
internal sealed class ShopDestination : IHomeDestination
{
    private static readonly ShopUI.OpenShopArgs sm_storeFront = new(0, tid.NULL);

    /// <summary>Opens the shop itself if no shop has the store.</summary>
    public void Open(HomePhaseDestinationInfo info)
    {
        if (ShopUI.OpenUI(info.DestinationStoreTID, info.FocusBundleSKU) is null)
            ShopUI.OpenUI(sm_storeFront);
    }
}
