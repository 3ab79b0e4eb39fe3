namespace MORV.Shared;

/// <summary>Uses a currency up for its effect.</summary>
/// <param name="BoardTID">0 off the board.</param>
public sealed record ConsumeCurrencyRequestMessage(int CurrencyTID, int BoardTID);
