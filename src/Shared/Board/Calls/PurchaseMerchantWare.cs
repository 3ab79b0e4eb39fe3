namespace MORV.Shared;

/// <summary>Buys one ware of the merchant.</summary>
public sealed class PurchaseMerchantWareRequestMessage : BoardTurnRequestMessage
{
    public int WareIndex { get; set; }
}

public sealed class PurchaseMerchantWareResponseMessage : BoardResponseMessage
{
    protected override void ApplyToBoard(AnsweredBoard board) =>
        board.State.CurrentTurn?.GetState<PlayCardState>()?.MarkWareSold(((PurchaseMerchantWareRequestMessage)board.Request).WareIndex);
}
