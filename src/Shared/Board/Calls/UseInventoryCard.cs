namespace MORV.Shared;

/// <summary>Plays a card from the hand.</summary>
public sealed class UseInventoryCardRequestMessage : BoardRequestMessage
{
    public int CardTID { get; set; }
}

public sealed class UseInventoryCardResponseMessage : InventoryModifyingResponseMessage
{
    /// <summary>Null for a card that doesn't move the token.</summary>
    public TurnRecord? NewTurn { get; set; }
}
