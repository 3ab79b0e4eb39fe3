namespace MORV.Shared;

/// <summary>Reports that the game has checked for offers. The service decides when it can do so again.</summary>
public sealed class SetOfferCheckCooldownRequest : VadivEdaRequest
{
    public override string EndPoint => "SetOfferCheckCooldown";
}

public sealed class SetOfferCheckCooldownResponse : VadivEdaResponse
{
    private DateTime m_nextOfferCheckTime;

    public SetOfferCheckCooldownResponse()
    {
    }

    public SetOfferCheckCooldownResponse(DateTime nextOfferCheckTime) => m_nextOfferCheckTime = nextOfferCheckTime;

    public DateTime NextOfferCheckTime => m_nextOfferCheckTime;
}
