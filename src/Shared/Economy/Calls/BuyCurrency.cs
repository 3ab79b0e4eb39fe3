namespace MORV.Shared;

/// <summary>Buys a currency a number of times, at the price in its template.</summary>
public sealed record BuyCurrencyRequestMessage(int CurrencyTID, int NumTimesToBuy);
