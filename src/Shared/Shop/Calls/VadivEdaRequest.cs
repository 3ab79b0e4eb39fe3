namespace MORV.Shared;

/// <summary>A request to the shop's service. All that it says is only a claim.</summary>
public abstract class VadivEdaRequest
{
    public RequestData? m_customData;

    public RequestData? CustomData { get => m_customData; set => m_customData = value; }

    /// <summary>The name of the call.</summary>
    public abstract string EndPoint { get; }

    /// <summary>Whether the service would look at it at all.</summary>
    public virtual bool IsValid => m_customData?.IsValid != false;

    /// <summary>What some requests say beside the usual.</summary>
    [Tagged]
    public abstract class RequestData
    {
        public virtual bool IsValid => true;
    }
}

/// <summary>Lets the service put its own work around what a request says.</summary>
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
