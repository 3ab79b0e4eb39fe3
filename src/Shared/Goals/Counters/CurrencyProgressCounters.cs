using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts what comes in of a currency.</summary>
public sealed class CurrencyCollectedProgressCounter : ProgressCounterT<CurrencyChangedEventData>
{
    [Currency] public string m_sku = "";

    protected override int GetProgressForEventInternal(GoalInstance goal, CurrencyChangedEventData data) =>
        data.CurrencyID == m_sku ? Math.Max(data.Delta, 0) : 0;
}

/// <summary>Counts what is spent of a currency.</summary>
public sealed class CurrencySpentProgressCounter : ProgressCounterT<CurrencyChangedEventData>
{
    [Currency] public string m_sku = "";

    protected override int GetProgressForEventInternal(GoalInstance goal, CurrencyChangedEventData data) =>
        data.CurrencyID == m_sku ? Math.Max(-data.Delta, 0) : 0;
}
