namespace MORV.Shared;

/// <summary>For the developer console: takes cards out of the hand.</summary>
public sealed class RemoveCardsRequestMessage
{
    public int CardTID { get; set; }
    public int Count { get; set; }
}
