namespace MORV.Shared;

/// <summary>Plays a card from the hand.</summary>
public sealed class UseInventoryCardRequestMessage : BoardRequestMessage
{
    public int CardTID { get; set; }
}

public sealed class UseInventoryCardResponseMessage : BoardResponseMessage
{
    /// <summary>Null for a card that doesn't move the token.</summary>
    public TurnRecord? NewTurn { get; set; }

    protected override void ApplyToBoard(AnsweredBoard board)
    {
        board.State.m_currentTurn = NewTurn;
        if (NewTurn is null && board is { Game: { } game, Request: UseInventoryCardRequestMessage asked })
            InventoryCardTemplate.PlayCard(asked.CardTID, game);
    }
}
