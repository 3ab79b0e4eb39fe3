namespace MORV.Shared;

/// <summary>Says that the game has looked for offers. When it may do so again is the service's to say.</summary>
public sealed class SetOfferCheckCooldownRequest : VadivEdaRequest
{
    public override string EndPoint => "SetOfferCheckCooldown";
}

public sealed class SetOfferCheckCooldownResponse : VadivEdaResponse
{
    public DateTime m_nextOfferCheckTime;

    public DateTime NextOfferCheckTime => m_nextOfferCheckTime;
}
