namespace MORV.Shared;

/// <summary>Compares the balance that the currency's counter shows. Rewards that are still flying there don't count yet.</summary>
public sealed class CurrencyRequirement : ReqNumericT<int>
{
    [Currency] public string m_sku = "";

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.Session?.ShownBalance(m_sku);
}
