namespace MORV.Shared;

/// <summary>Buys a currency at the price of its template, so many times.</summary>
public sealed record BuyCurrencyRequestMessage(int CurrencyTID, int NumTimesToBuy);
