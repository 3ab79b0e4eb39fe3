using Platform.Accounting;

namespace MORV.Client;

/// <summary>The game's accounting manager. Records each change in the ledger, and requests refills from the service when they are due.</summary>
[StartsWithGame(StartOrder.Accounting)]
public sealed class MORVAccountingManager : AccountingManager
{
    public const float CURRENCY_UPDATE_TIME = 1;

    [PublicAPI] public static new MORVAccountingManager? Instance => AccountingManager.Instance as MORVAccountingManager;

    public override bool CanAdjustBalance => SaveDataManager.Instance.IsReady;

    public override float CurrencyUpdateTime => CURRENCY_UPDATE_TIME;

    protected override void OnCreateInstance()
    {
        Exchange.OnBalanceChanged += Record;
        Exchange.OnBalanceChanged += Report;
        Exchange.OnRefreshNeeded += PlayerDataManager.Instance.CurrencyNeedsRefresh;
    }

    private static void Record(Currency currency, decimal change, PurchaseInfo why)
    {
        if (!currency.RecordInLedger || ShuttingDown)
            return;
        if (change < 0)
            Ledger.Instance.Debit(currency.ID, (long)change, (long)currency.Balance, why);
        else
            Ledger.Instance.Credit(currency.ID, (long)change, (long)currency.Balance, why);
    }

    private static void Report(Currency currency, decimal change, PurchaseInfo why) => LoginAnalytics.LogEvent(
        "CURRENCYADJ_V3", currency.ID, change, currency.Balance, why.Quantity, why.TemplateId, $"{why.Reason}", why.Source,
        AnalyticsReporting.Text(why.GameDetails));
}
