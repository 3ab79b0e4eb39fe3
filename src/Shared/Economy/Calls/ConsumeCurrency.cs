namespace MORV.Shared;

/// <summary>Consumes a currency for its effect.</summary>
/// <param name="BoardTID">0 if not used on a board.</param>
/// <param name="Team">The heroes who benefit; null for those who were last in battle there.</param>
public sealed record ConsumeCurrencyRequestMessage(int CurrencyTID, int BoardTID, List<string>? Team = null);
