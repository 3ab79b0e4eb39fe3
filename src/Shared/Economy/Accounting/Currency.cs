using MORV.Shared;

namespace Platform.Accounting;

/// <summary>The live balance of one SKU. It announces every change with its reason.</summary>
public class Currency(Exchange exchange, TenderType type, string id, string name, decimal defaultAmount)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(Currency));

    /// <summary>With the new total and the change.</summary>
    public event Action<int, int>? OnCurrencyBalanceChanged;

    public Exchange Exchange => exchange;
    public TenderType Type => type;
    public string ID => id;
    public string Name => name;
    public decimal DefaultAmount => defaultAmount;
    public decimal Balance { get; private set; }

    /// <summary>As it is stored: without a fraction, and held to 32 bits.</summary>
    public int WholeBalance => int.CreateSaturating(Balance);

    public bool RecordInLedger => type is not (TenderType.Real or TenderType.Interim);

    /// <summary>The sign of the value doesn't count.</summary>
    public void Add(decimal value, PurchaseInfo purchaseInfo) => Adjust(Math.Abs(value), purchaseInfo);

    /// <summary>The sign of the value doesn't count, and nothing stops the balance at 0.</summary>
    public void Subtract(decimal value, PurchaseInfo purchaseInfo) => Adjust(-Math.Abs(value), purchaseInfo);

    /// <summary>Up or down, as the sign says.</summary>
    public virtual void Adjust(decimal change, PurchaseInfo purchaseInfo)
    {
        if (purchaseInfo is null)
            throw new ArgumentNullException(nameof(purchaseInfo), "PurchaseInfo is required!");
        Balance += change;
        Announce(change, purchaseInfo);
    }

    /// <summary>A stored balance is no change: it is neither recorded nor announced.</summary>
    public void InitializeFromStorage(decimal balance, bool setToDefault)
    {
        if (setToDefault)
            SetToDefault();
        else
            Balance = balance;
    }

    public void SetToDefault()
    {
        Balance = defaultAmount;
        Announce(defaultAmount, new PurchaseInfo(LedgerReason.Default));
    }

    private void Announce(decimal change, PurchaseInfo why)
    {
        GameSession.Tell(OnCurrencyBalanceChanged, listener => listener(WholeBalance, int.CreateSaturating(change)));
        exchange.BalanceChanged(this, change, why);

        var explainsItself = why.Reason is LedgerReason.Refund or LedgerReason.CSR or LedgerReason.Default or LedgerReason.Reset;
        if (change != 0 && !explainsItself && string.IsNullOrWhiteSpace(why.Source) && why.GameDetails is not { Count: > 0 })
            sm_log.Critical($"CURRENCYADJ_V3 of {change} {name}, reason={why.Reason}, is missing BOTH Source and GameDetails");
    }
}

/// <summary>Stands for the money of a price. The player holds none of it.</summary>
public sealed class RealCurrency(Exchange exchange, string code) : Currency(exchange, TenderType.Real, code, "", 0)
{
    public const string DEFAULT_CODE = "USD";

    public override void Adjust(decimal change, PurchaseInfo purchaseInfo) { }
}

/// <summary>A currency that has something to check as time passes.</summary>
public interface IUpdatingCurrency
{
    void Update();
}

/// <summary><c>Interim</c> ones only stand in for something else: they have no stored balance and no ledger rows.</summary>
public enum TenderType { Basic, Premium, Real, Resource, Interim, Count, Unknown }
