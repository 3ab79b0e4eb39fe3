using MORV.Shared;

namespace Platform.Accounting;

/// <summary>The current balance of one SKU. It reports every change together with its reason.</summary>
public class Currency(Exchange exchange, TenderType type, string id, string name, decimal defaultAmount)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(Currency));

    /// <summary>Raised with the new balance and the change.</summary>
    [PublicAPI] public event Action<int, int>? OnCurrencyBalanceChanged;

    public Exchange Exchange => exchange;
    public TenderType Type => type;
    public string ID => id;
    public string Name => name;
    public decimal DefaultAmount => defaultAmount;
    public decimal Balance { get; private set; }

    /// <summary>The balance as it is saved: without decimals, and limited to 32 bits.</summary>
    public int WholeBalance => int.CreateSaturating(Balance);

    public bool RecordInLedger => type is not (TenderType.Real or TenderType.Interim);

    /// <summary>Adds the absolute value.</summary>
    public void Add(decimal value, PurchaseInfo purchaseInfo) => Adjust(Math.Abs(value), purchaseInfo);

    /// <summary>Subtracts the absolute value. The balance can become negative.</summary>
    public void Subtract(decimal value, PurchaseInfo purchaseInfo) => Adjust(-Math.Abs(value), purchaseInfo);

    /// <summary>Adds the change, or subtracts it if it is negative.</summary>
    public virtual void Adjust(decimal change, PurchaseInfo purchaseInfo)
    {
        if (purchaseInfo is null)
            throw new ArgumentNullException(nameof(purchaseInfo), "PurchaseInfo is required!");
        Balance += change;
        Announce(change, purchaseInfo);
    }

    /// <summary>
    /// Sets the saved balance. This isn't a change, so it is neither recorded nor reported, unless the balance is set to the default.
    /// </summary>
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

/// <summary>Represents real money in prices. The player has no balance of it.</summary>
public sealed class RealCurrency(Exchange exchange, string code) : Currency(exchange, TenderType.Real, code, "", 0)
{
    public const string DEFAULT_CODE = "USD";

    public override void Adjust(decimal change, PurchaseInfo purchaseInfo) { }
}

/// <summary>A currency that has to be updated as time passes.</summary>
public interface IUpdatingCurrency
{
    void Update();
}

/// <summary><c>Interim</c> currencies only represent something else. They have no saved balance and aren't recorded in the ledger.</summary>
public enum TenderType { Basic, Premium, Real, Resource, Interim, Count, Unknown }
