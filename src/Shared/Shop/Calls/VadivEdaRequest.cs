namespace MORV.Shared;

/// <summary>A request to the shop service, which must verify everything that it contains.</summary>
public abstract class VadivEdaRequest
{
    public RequestData? m_customData;

    public RequestData? CustomData { get => m_customData; set => m_customData = value; }

    /// <summary>The name of the call.</summary>
    public abstract string EndPoint { get; }

    /// <summary>Whether the request is complete. The service rejects it otherwise.</summary>
    public virtual bool IsValid => m_customData?.IsValid != false;

    /// <summary>Additional data that some requests contain.</summary>
    [Tagged]
    public abstract class RequestData
    {
        public virtual bool IsValid => true;
    }
}

/// <summary>The base class for processing a request's additional data on the service.</summary>
[PublicAPI]
public abstract class RequestDataServiceAdaptor(VadivEdaRequest.RequestData? requestData)
{
    public VadivEdaRequest.RequestData? RequestData => requestData;
}

/// <summary>A request about one store.</summary>
public abstract class ShopRequest : VadivEdaRequest
{
    public int m_shopID;

    public override bool IsValid => base.IsValid && !tid.IsNull(m_shopID);
}

/// <summary>A request about several stores.</summary>
public abstract class ShopListRequest : VadivEdaRequest
{
    public int[]? m_shopIDList;

    public override bool IsValid => base.IsValid && m_shopIDList is [_, ..] && !m_shopIDList.Any(tid.IsNull);
}
