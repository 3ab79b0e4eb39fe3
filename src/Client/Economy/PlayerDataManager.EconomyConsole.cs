namespace MORV.Client;

// Calls about currencies for console commands.
public sealed partial class PlayerDataManager
{
    public void CSRSetCurrencyBalance(string currencyID, int amount, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetCurrencyBalanceRequestMessage(currencyID, amount), errorHandler);

    public void CSRAddCurrencyBalance(
        string currencyID, int amount, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetCurrencyBalanceRequestMessage(currencyID, amount), errorHandler, onSuccess);

    public void CSRSetAllCurrencyBalances(int amount, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRSetAllCurrencyBalancesRequestMessage(amount), errorHandler);

    /// <param name="restoreUTCTime">In seconds after midnight UTC.</param>
    /// <param name="restoreInterval">In seconds.</param>
    public void CSRChangeRegenCurrencyTimer(
        int regenCurrencyTID, float restoreUTCTime, float restoreInterval, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRChangeRegenCurrencyTimerRequest(regenCurrencyTID, restoreUTCTime, restoreInterval), errorHandler);

    public void CSRRemoveOverrideRegenCurrencyTimers(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);
}
