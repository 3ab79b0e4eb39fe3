namespace MORV.Shared;

/// <summary>Reports which timed offers are being shown to the player, which starts their time.</summary>
public sealed class TriggerLimitedTimeOffersRequest : VadivEdaRequest
{
    /// <summary>The store id and the bundle SKU of each offer.</summary>
    public KeyValuePair<int, string>[]? m_offers;

    public override string EndPoint => "TriggerLimitedTimeOffers";

    public override bool IsValid => base.IsValid && m_offers is [_, ..];
}

public sealed class TriggerLimitedTimeOffersResponse : VadivEdaResponse
{
    /// <summary>When each offer started, by bundle SKU.</summary>
    private Dictionary<string, DateTime> m_startTimes = [];

    public TriggerLimitedTimeOffersResponse()
    {
    }

    public TriggerLimitedTimeOffersResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public TriggerLimitedTimeOffersResponse(Dictionary<string, DateTime>? startTimes) => m_startTimes = startTimes ?? [];

    public IReadOnlyDictionary<string, DateTime> StartTimes => m_startTimes;
}
