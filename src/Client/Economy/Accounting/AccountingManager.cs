using MORV.Client;

namespace Platform.Accounting;

/// <summary>Joins the session's exchange to the game: its changes go into the ledger, its refills are asked for when due.</summary>
[StartsWithGame(StartOrder.Accounting)]
public sealed class AccountingManager : MonoSingleton<AccountingManager>
{
    private const float UPDATE_SECONDS = 1;

    private static Exchange Exchange => GameManager.Session.Exchange;

    protected override void OnCreateInstance()
    {
        Exchange.OnBalanceChanged += Record;
        Exchange.OnRefreshNeeded += PlayerDataManager.Instance.CurrencyNeedsRefresh;
        Ledger.Instance.UploadLedger();
        StartRoutine(UpdateCurrenciesCR());
    }

    protected override void OnAppFocus(bool focused)
    {
        if (focused)
            UpdateCurrencies();
    }

    private static void Record(Currency currency, decimal change, PurchaseInfo why)
    {
        if (currency.RecordInLedger && !ShuttingDown)
            Ledger.Instance.Record(currency.ID, (long)change, (long)currency.Balance, why);
    }

    private static void UpdateCurrencies()
    {
        if (SaveDataManager.Instance.IsReady && ServerTimeManager.Instance.HasValidTime)
            Exchange.UpdateCurrencies();
    }

    private static IEnumerator UpdateCurrenciesCR()
    {
        while (true)
        {
            yield return Wait.RealSeconds(UPDATE_SECONDS);
            UpdateCurrencies();
        }
    }
}
