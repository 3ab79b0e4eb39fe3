namespace MORV.Client;

/// <summary>What the shop's screens share.</summary>
public static partial class ShopHelpers
{
    // Whoever listens to a store passes its answers on here first, each once: they bring the player's records.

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
