namespace MORV.Shared;

/// <summary>Leaves the merchant.</summary>
public sealed class ResolveMerchantCardRequestMessage : BoardTurnRequestMessage;
