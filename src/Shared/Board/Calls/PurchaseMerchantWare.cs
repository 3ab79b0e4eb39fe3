namespace MORV.Shared;

/// <summary>Buys one ware of the stall.</summary>
public sealed class PurchaseMerchantWareRequestMessage : BoardTurnRequestMessage
{
    public int WareIndex { get; set; }
}
