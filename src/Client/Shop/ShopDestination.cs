namespace MORV.Client;

/// <summary>The shop, at the store that is asked for.</summary>
[Opens(HomePhase.Destination.Store, HomePhase.Destination.Market)]
internal sealed class ShopDestination : IHomeDestination
{
    private static readonly ShopUI.OpenShopArgs sm_storeFront = new(0, tid.NULL);

    /// <summary>A store that no shop has leads to the shop itself.</summary>
    public void Open(HomePhaseDestinationInfo info)
    {
        if (ShopUI.OpenUI(info.DestinationStoreTID, info.FocusBundleSKU) is null)
            ShopUI.OpenUI(sm_storeFront);
    }
}
