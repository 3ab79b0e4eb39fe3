namespace MORV.Shared;

/// <summary>Says which timed offers the player is being shown: from now on their time runs.</summary>
public sealed class TriggerLimitedTimeOffersRequest : VadivEdaRequest
{
    /// <summary>The store of each, and the SKU of its bundle.</summary>
    public KeyValuePair<int, string>[]? m_offers;

    public override string EndPoint => "TriggerLimitedTimeOffers";

    public override bool IsValid => base.IsValid && m_offers is [_, ..];
}

public sealed class TriggerLimitedTimeOffersResponse : VadivEdaResponse
{
    /// <summary>When each began, by the SKU of its bundle.</summary>
    public Dictionary<string, DateTime> m_startTimes = [];

    public IReadOnlyDictionary<string, DateTime> StartTimes => m_startTimes;
}
