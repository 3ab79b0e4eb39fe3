using MORV.Shared;

namespace Platform.Accounting;

/// <summary>The live currencies of one session, each made when it is first asked for.</summary>
public sealed class Exchange(GameSession session)
{
    private readonly Dictionary<string, Currency> m_currencies = [];

    /// <summary>
    /// Any currency has changed by this much, for this reason. The stored balance, the ledger and analytics follow it.
    /// </summary>
    public event Action<Currency, decimal, PurchaseInfo>? OnBalanceChanged;

    /// <summary>A refill is due, which only the service can make.</summary>
    public event Action<RegeneratingCurrencyTemplate>? OnRefreshNeeded;

    public GameSession Session => session;

    public Currency? GetCurrency(string? id)
    {
        if (string.IsNullOrEmpty(id))
            return null;
        if (id.Equals(RealCurrency.DEFAULT_CODE, StringComparison.OrdinalIgnoreCase))
            return AddRealCurrency(RealCurrency.DEFAULT_CODE);
        if (m_currencies.TryGetValue(id, out var live))
            return live;
        if (session.ItemFactory.GetCreator<CurrencyCreator>(id) is not { } creator)
            return null;

        // Beginning at the stored balance, a currency can never write a mere gain over it, whatever the order of the start.
        var currency = creator.CreateCurrency(this);
        currency.InitializeFromStorage(session.GetBalance(id), setToDefault: false);
        return m_currencies[id] = currency;
    }

    public Currency AddRealCurrency(string code) =>
        m_currencies.GetValueOrDefault(code) ?? (m_currencies[code] = new RealCurrency(this, code));

    /// <summary>Lets every currency that the player holds see whether a refill is due.</summary>
    public void UpdateCurrencies()
    {
        foreach (var creator in session.ItemFactory.CurrencyCreators)
            (GetCurrency(creator.ProductID) as IUpdatingCurrency)?.Update();
    }

    public void Clear() => m_currencies.Clear();

    internal void LoadBalances()
    {
        foreach (var currency in m_currencies.Values)
            currency.InitializeFromStorage(session.GetBalance(currency.ID), setToDefault: false);
    }

    internal void BalanceChanged(Currency currency, decimal change, PurchaseInfo why) =>
        GameSession.Tell(OnBalanceChanged, listener => listener(currency, change, why));

    internal void RefreshNeeded(RegeneratingCurrencyTemplate template) => OnRefreshNeeded?.Invoke(template);
}
