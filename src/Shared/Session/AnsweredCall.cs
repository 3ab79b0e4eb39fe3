namespace MORV.Shared;

/// <summary>What an answer has to know of its call in order to apply itself.</summary>
/// <param name="Name">The source of currency changes that name none.</param>
/// <param name="Request">Null for a call that takes none.</param>
public sealed record AnsweredCall(string Name, object? Request = null)
{
    /// <summary>Gains fly to their counters before they show there.</summary>
    public bool QueueCurrencyTravel { get; init; }

    /// <summary>The caller applies the answer's currencies itself, later.</summary>
    public bool WithholdCurrencies { get; init; }
}
