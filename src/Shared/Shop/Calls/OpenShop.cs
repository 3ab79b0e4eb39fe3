namespace MORV.Shared;

/// <summary>Requests the current configuration of a store for the player.</summary>
public sealed class OpenShopRequest : ShopRequest
{
    public override string EndPoint => "OpenShop";
}

/// <inheritdoc cref="OpenShopRequest"/>
public sealed class OpenShopListRequest : ShopListRequest
{
    public override string EndPoint => "OpenShopList";
}

public class OpenShopResponse : VadivEdaResponse
{
    private StoreConfiguration? m_config;

    public OpenShopResponse()
    {
    }

    public OpenShopResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public OpenShopResponse(StoreConfiguration? config) => m_config = config;

    public StoreConfiguration? Config => m_config;
}

/// <summary>Also contains the player's data for the store, which may have changed because a refresh was due.</summary>
public sealed class MORVOpenShopResponse : OpenShopResponse
{
    private InventoryModifyingResponseMessage? m_inventoryModMessage;

    public MORVOpenShopResponse()
    {
    }

    public MORVOpenShopResponse(VadivEdaServiceErrorCode errorCode, InventoryModifyingResponseMessage? inventoryModMessage)
        : base(errorCode) => m_inventoryModMessage = inventoryModMessage;

    public MORVOpenShopResponse(StoreConfiguration? config, InventoryModifyingResponseMessage? inventoryModMessage)
        : base(config) => m_inventoryModMessage = inventoryModMessage;

    public InventoryModifyingResponseMessage? InventoryModMessage => m_inventoryModMessage;
}

public sealed class OpenShopListResponse : VadivEdaResponse
{
    /// <summary>By store id. Each response may contain an error of its own.</summary>
    public Dictionary<int, OpenShopResponse> m_openShopResponses = [];

    public OpenShopListResponse()
    {
    }

    public OpenShopListResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public OpenShopListResponse(Dictionary<int, OpenShopResponse> openShopResponses) => m_openShopResponses = openShopResponses;
}
