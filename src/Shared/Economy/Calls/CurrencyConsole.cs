namespace MORV.Shared;

/// <param name="Amount">The new balance or, in the call that adds to it, the change.</param>
public sealed record CSRSetCurrencyBalanceRequestMessage(string CurrencyID, int Amount);

public sealed record CSRSetAllCurrencyBalancesRequestMessage(int Amount);

/// <param name="RestoreTimeOfDay">In seconds after midnight UTC, for currencies that refill once a day.</param>
/// <param name="RestoreSecondsInterval">For currencies that refill at intervals.</param>
public sealed record CSRChangeRegenCurrencyTimerRequest(int RegenCurrencyTID, float RestoreTimeOfDay, float RestoreSecondsInterval);
