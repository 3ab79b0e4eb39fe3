namespace MORV.Shared;

/// <summary>The information about a call that its response needs to apply itself.</summary>
/// <param name="Name">The call's name. Currency changes without a source of their own use it as their source.</param>
/// <param name="Request">Null if the call has no request message.</param>
public sealed record AnsweredCall(string Name, object? Request = null)
{
    /// <summary>Whether currency gains are only added to the displayed balance after an animation.</summary>
    public bool QueueCurrencyTravel { get; init; }

    /// <summary>Whether the caller applies the currency changes itself later.</summary>
    public bool WithholdCurrencies { get; init; }
}
