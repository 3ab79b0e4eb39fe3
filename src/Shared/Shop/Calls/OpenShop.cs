namespace MORV.Shared;

/// <summary>Asks how a store is set up for the player today.</summary>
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
    public StoreConfiguration? m_config;

    public StoreConfiguration? Config => m_config;
}

/// <summary>With the player's records of the store, which a refresh that was due may have changed.</summary>
public sealed class MORVOpenShopResponse : OpenShopResponse
{
    public InventoryModifyingResponseMessage? m_inventoryModMessage;

    public InventoryModifyingResponseMessage? InventoryModMessage => m_inventoryModMessage;
}

public sealed class OpenShopListResponse : VadivEdaResponse
{
    /// <summary>By the ids of the stores. Each can have failed by itself.</summary>
    public Dictionary<int, OpenShopResponse> m_openShopResponses = [];
}
