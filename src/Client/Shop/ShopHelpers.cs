namespace MORV.Client;

/// <summary>Code that is shared by the shop's screens.</summary>
public static partial class ShopHelpers
{
    // Each of a store's answers must pass through here first, exactly once, because it contains the player's records. Listeners call the
    // first two methods, the store itself the third.

    public static void DoCommonOpenShopResponse(OpenShopResponse? response) =>
        Apply(nameof(DoCommonOpenShopResponse), (response as MORVOpenShopResponse)?.m_inventoryModMessage);

    public static void DoCommonPopulateShopResponse(PopulateShopResponse? response) =>
        Apply(nameof(DoCommonPopulateShopResponse), (response as MORVPopulateShopResponse)?.m_inventoryModMessage);

    public static void DoCommonRefreshShopResponse(VadivEdaResponse? response) =>
        Apply(nameof(DoCommonRefreshShopResponse), (response as MORVRefreshShopResponse)?.m_inventoryModMessage);

    private static void Apply(string endpoint, InventoryModifyingResponseMessage? changes)
    {
        if (changes is not null)
            PlayerDataManager.Instance.UpdateCache(endpoint, changes);
    }
}
