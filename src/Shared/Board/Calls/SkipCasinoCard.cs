namespace MORV.Shared;

/// <summary>Declines the wager.</summary>
public sealed class SkipCasinoCardRequestMessage : BoardTurnRequestMessage;
