namespace MORV.Shared;

/// <summary>Requests the time that determines when stores open and close.</summary>
public sealed class ServerTimeRequest : VadivEdaRequest
{
    public override string EndPoint => "RequestServerTime";
}

public sealed class ServerTimeResponse : VadivEdaResponse
{
    /// <summary>In Unix milliseconds.</summary>
    public long m_serverTime;

    public long ServerTime => m_serverTime;
}
