namespace MORV.Client;

/// <summary>Code that is shared by the shop's screens.</summary>
public static partial class ShopHelpers
{
    // Each of a store's answers must pass through here first, exactly once, because it contains the player's records. Listeners call the
    // first two methods, the store itself the third.

    public static void DoCommonOpenShopResponse(OpenShopResponse? response) =>
        Apply(nameof(DoCommonOpenShopResponse), (response as MORVOpenShopResponse)?.InventoryModMessage);

    public static void DoCommonPopulateShopResponse(PopulateShopResponse? response) =>
        Apply(nameof(DoCommonPopulateShopResponse), (response as MORVPopulateShopResponse)?.InventoryModMessage);

    public static void DoCommonRefreshShopResponse(VadivEdaResponse? response) =>
        Apply(nameof(DoCommonRefreshShopResponse), (response as MORVRefreshShopResponse)?.InventoryModMessage);

    private static void Apply(string endpoint, InventoryModifyingResponseMessage? changes)
    {
        if (changes is not null)
            PlayerDataManager.Instance.UpdateCache(endpoint, changes);
    }
}
