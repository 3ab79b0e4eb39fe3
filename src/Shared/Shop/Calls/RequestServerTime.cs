namespace MORV.Shared;

/// <summary>Requests the time that determines when stores open and close.</summary>
public sealed class ServerTimeRequest : VadivEdaRequest
{
    public override string EndPoint => "RequestServerTime";
}

public sealed class ServerTimeResponse : VadivEdaResponse
{
    /// <summary>In Unix milliseconds.</summary>
    private long m_serverTime;

    public ServerTimeResponse()
    {
    }

    public ServerTimeResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public ServerTimeResponse(long unixTimeMS) => m_serverTime = unixTimeMS;

    public long ServerTime => m_serverTime;
}
