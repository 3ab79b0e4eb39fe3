namespace MORV.Shared;

/// <summary>Asks for several stores at once, with all that stands in them.</summary>
public sealed class OpenShopListAndPopulateRequest : ShopListRequest
{
    public override string EndPoint => "OpenShopListAndPopulate";
}

public sealed class OpenShopListAndPopulateResponse : VadivEdaResponse
{
    // By the ids of the stores.
    public Dictionary<int, OpenShopResponse> m_openShopResponses = [];
    public Dictionary<int, PopulateShopResponse> m_populateShopResponses = [];
}
