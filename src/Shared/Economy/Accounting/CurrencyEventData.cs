using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Why a result grants or charges something, and under which reason the reward is animated. Nothing creates it.</summary>
public sealed class CurrencyEventData(PurchaseInfo purchaseInfo, string travelReason) : EventData
{
    public PurchaseInfo PurchaseInfo { get; } = purchaseInfo;
    public string TravelReason { get; } = travelReason;
}
