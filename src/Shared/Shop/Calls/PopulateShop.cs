namespace MORV.Shared;

/// <summary>Asks what stands in a store.</summary>
public sealed class PopulateShopRequest : ShopRequest
{
    public override string EndPoint => "PopulateShop";
}

/// <inheritdoc cref="PopulateShopRequest"/>
public sealed class PopulateShopListRequest : ShopListRequest
{
    public override string EndPoint => "PopulateShopList";
}

public class PopulateShopResponse : VadivEdaResponse
{
    /// <summary>The SKUs of the bundles, slot by slot; null leaves one empty.</summary>
    public List<string?>? m_slots;

    public IReadOnlyList<string?>? Slots => m_slots;
}

/// <summary>With the player's records of the store: the clocks of its offers, and periods that are over.</summary>
public sealed class MORVPopulateShopResponse : PopulateShopResponse
{
    public InventoryModifyingResponseMessage? m_inventoryModMessage;

    public InventoryModifyingResponseMessage? InventoryModMessage => m_inventoryModMessage;
}

public sealed class PopulateShopListResponse : VadivEdaResponse
{
    /// <inheritdoc cref="OpenShopListResponse.m_openShopResponses"/>
    public Dictionary<int, PopulateShopResponse> m_populateShopResponses = [];
}
