namespace MORV.Shared;

/// <summary>Tells goals that a balance went up or down.</summary>
public sealed class CurrencyChangedEventData(string currencyID, int delta, ItemCreateParams? createParams) : EventData
{
    public string CurrencyID { get; } = currencyID;
    public int Delta { get; } = delta;
    public ItemCreateParams? CreateParams { get; } = createParams;
}
