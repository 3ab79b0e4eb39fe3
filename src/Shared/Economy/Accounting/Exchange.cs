using MORV.Shared;

namespace Platform.Accounting;

/// <summary>The currencies of one session. Each is created when it is first needed.</summary>
public sealed class Exchange(GameSession session)
{
    private readonly Dictionary<string, Currency> m_currencies = [];

    /// <summary>
    /// Raised with the change and its reason when any balance has changed. The saved one, the ledger and the analytics depend on it.
    /// </summary>
    public event Action<Currency, decimal, PurchaseInfo>? OnBalanceChanged;

    /// <summary>Raised when a refill is due. Only the service can carry it out.</summary>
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

        // Start with the saved balance. Otherwise a change before all balances are loaded could overwrite the saved one.
        var currency = creator.CreateCurrency(this);
        currency.InitializeFromStorage(session.GetBalance(id), setToDefault: false);
        return m_currencies[id] = currency;
    }

    public Currency AddRealCurrency(string code) =>
        m_currencies.GetValueOrDefault(code) ?? (m_currencies[code] = new RealCurrency(this, code));

    /// <summary>Lets each of the player's currencies check whether a refill is due.</summary>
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
