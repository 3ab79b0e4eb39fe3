namespace MORV.Shared;

/// <summary>Requests the configurations and the contents of several stores.</summary>
public sealed class OpenShopListAndPopulateRequest : ShopListRequest
{
    public override string EndPoint => "OpenShopListAndPopulate";
}

public sealed class OpenShopListAndPopulateResponse : VadivEdaResponse
{
    // By store id.
    public Dictionary<int, OpenShopResponse> m_openShopResponses = [];
    public Dictionary<int, PopulateShopResponse> m_populateShopResponses = [];

    public OpenShopListAndPopulateResponse()
    {
    }

    public OpenShopListAndPopulateResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public OpenShopListAndPopulateResponse(
        Dictionary<int, OpenShopResponse> openShopResponses, Dictionary<int, PopulateShopResponse> populateShopResponses)
    {
        m_openShopResponses = openShopResponses;
        m_populateShopResponses = populateShopResponses;
    }
}
