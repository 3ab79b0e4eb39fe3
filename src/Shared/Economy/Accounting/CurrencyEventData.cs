using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Tells a result that grants or charges why it does, and under which reason the gain shall fly.</summary>
public sealed class CurrencyEventData(PurchaseInfo purchaseInfo, string travelReason) : EventData
{
    public PurchaseInfo PurchaseInfo { get; } = purchaseInfo;
    public string TravelReason { get; } = travelReason;
}
