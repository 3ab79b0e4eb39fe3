namespace MORV.Shared;

/// <summary>Buys one card for the hand.</summary>
public sealed class BuyCardRequestMessage
{
    public int CardTID { get; set; }
}
