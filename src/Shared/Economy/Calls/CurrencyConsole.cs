namespace MORV.Shared;

/// <param name="Amount">The new balance or, in the call that adds, the difference.</param>
public sealed record CSRSetCurrencyBalanceRequestMessage(string CurrencyID, int Amount);

public sealed record CSRSetAllCurrencyBalancesRequestMessage(int Amount);

/// <param name="RestoreTimeOfDay">In seconds after midnight UTC, for a currency that is filled up once a day.</param>
/// <param name="RestoreSecondsInterval">For one that grows back bit by bit.</param>
public sealed record CSRChangeRegenCurrencyTimerRequest(int RegenCurrencyTID, float RestoreTimeOfDay, float RestoreSecondsInterval);
