namespace MORV.Shared;

/// <summary>Declines the casino card.</summary>
public sealed class SkipCasinoCardRequestMessage : BoardTurnRequestMessage;
