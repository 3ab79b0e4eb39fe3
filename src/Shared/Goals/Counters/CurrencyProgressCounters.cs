using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts how much of a currency the player receives.</summary>
public sealed class CurrencyCollectedProgressCounter : ProgressCounterT<CurrencyChangedEventData>
{
    [Currency] public string m_sku = "";

    protected override int GetProgressForEventInternal(GoalInstance goal, CurrencyChangedEventData data) =>
        data.CurrencyID == m_sku ? Math.Max(data.Delta, 0) : 0;
}

/// <summary>Counts how much of a currency the player spends.</summary>
public sealed class CurrencySpentProgressCounter : ProgressCounterT<CurrencyChangedEventData>
{
    [Currency] public string m_sku = "";

    protected override int GetProgressForEventInternal(GoalInstance goal, CurrencyChangedEventData data) =>
        data.CurrencyID == m_sku ? Math.Max(-data.Delta, 0) : 0;
}
