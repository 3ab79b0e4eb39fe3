namespace MORV.Shared;

/// <summary>Takes cards out of the hand.</summary>
public sealed class RemoveCardsRequestMessage
{
    public int CardTID { get; set; }
    public int Count { get; set; }
}

/// <summary>Puts cards into the hand.</summary>
public sealed record CSRAddCardsRequestMessage(int CardTID, int Count);
