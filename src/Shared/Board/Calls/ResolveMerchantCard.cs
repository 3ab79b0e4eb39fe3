namespace MORV.Shared;

/// <summary>Leaves the stall.</summary>
public sealed class ResolveMerchantCardRequestMessage : BoardTurnRequestMessage;
