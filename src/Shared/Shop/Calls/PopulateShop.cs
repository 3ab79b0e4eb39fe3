namespace MORV.Shared;

/// <summary>Requests the contents of a store.</summary>
public sealed class PopulateShopRequest : ShopRequest
{
    public override string EndPoint => "PopulateShop";
}

/// <summary>Requests the contents of several stores.</summary>
public sealed class PopulateShopListRequest : ShopListRequest
{
    public override string EndPoint => "PopulateShopList";
}

public class PopulateShopResponse : VadivEdaResponse
{
    /// <summary>The SKUs of the bundles in each slot; null for an empty slot.</summary>
    public List<string?>? m_slots;

    public PopulateShopResponse()
    {
    }

    public PopulateShopResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public PopulateShopResponse(IEnumerable<string?>? slots) => m_slots = slots?.ToList();

    public IReadOnlyList<string?>? Slots => m_slots;
}

/// <summary>Also contains the player's data for the store, with the start times of its offers and any reset purchase counts.</summary>
public sealed class MORVPopulateShopResponse : PopulateShopResponse
{
    private InventoryModifyingResponseMessage? m_inventoryModMessage;

    public MORVPopulateShopResponse()
    {
    }

    public MORVPopulateShopResponse(IEnumerable<string?>? slots, InventoryModifyingResponseMessage? inventoryModMessage)
        : base(slots) => m_inventoryModMessage = inventoryModMessage;

    public InventoryModifyingResponseMessage? InventoryModMessage => m_inventoryModMessage;
}

public sealed class PopulateShopListResponse : VadivEdaResponse
{
    /// <inheritdoc cref="OpenShopListResponse.m_openShopResponses"/>
    public Dictionary<int, PopulateShopResponse> m_populateShopResponses = [];

    public PopulateShopListResponse()
    {
    }

    public PopulateShopListResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public PopulateShopListResponse(Dictionary<int, PopulateShopResponse> populateShopResponses) =>
        m_populateShopResponses = populateShopResponses;
}
