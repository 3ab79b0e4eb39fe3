namespace MORV.Shared;

/// <summary>Uses a currency up for its effect.</summary>
/// <param name="BoardTID">0 off the board.</param>
/// <param name="Team">The heroes whom it is for; null: those who fought there last.</param>
public sealed record ConsumeCurrencyRequestMessage(int CurrencyTID, int BoardTID, List<string>? Team = null);
