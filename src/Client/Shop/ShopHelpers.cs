namespace MORV.Client;

/// <summary>What the shop's screens share.</summary>
public static partial class ShopHelpers
{
    // Each answer of a store goes through here first, and once: it brings the player's records. Whoever listens to the store calls the
    // first two, the store itself the third.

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
