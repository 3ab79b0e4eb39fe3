namespace MORV.Shared;

/// <summary>The player's balances, and the time of the last refill for those that regenerate.</summary>
public sealed class CurrenciesSaveDataContainer : CGSSaveData
{
    private readonly List<CurrencySaveData> m_currencyInfos = [];
    private readonly List<RegeneratingCurrencySaveData> m_regenCurrenciesInfos = [];

    public override string PersistObjectName => "Currencies";
    public IReadOnlyList<CurrencySaveData> CurrencyInfos => m_currencyInfos;

    public CurrencySaveData? GetCurrencySaveData(string? currencyID)
    {
        // PERF: counters call this every frame, and a search with a lambda would allocate.
        foreach (var info in m_currencyInfos)
        {
            if (info.ID == currencyID)
                return info;
        }
        return null;
    }

    public void AddCurrency(CurrencySaveData saveData) => m_currencyInfos.Add(saveData);

    /// <summary>Whether an amount can be spent. If the player has never had a currency, this is false even for 0.</summary>
    public bool CanSpend(string? currencyID, decimal amount) => GetCurrencySaveData(currencyID)?.CanSpend(amount) ?? false;

    public bool CanSpend(SKUAmount? cost) => cost is not null && CanSpend(cost.ID, cost.Amount);

    /// <summary>Checks each entry separately. The service adds them up first: see <see cref="GrantHelpers.CanCharge"/>.</summary>
    public bool CanSpend(IEnumerable<SKUAmount?>? costs) => costs?.OfType<SKUAmount>().All(CanSpend) ?? true;

    public long GetLastRestoreTime(string id) => GetRegeneratingCurrencySaveData(id)?.LastRestoreTime ?? 0;

    /// <param name="create">Whether to create a record if the currency has never been refilled.</param>
    public RegeneratingCurrencySaveData? GetRegeneratingCurrencySaveData(string currencyID, bool create = false)
    {
        var held = m_regenCurrenciesInfos.Find(info => info.ID == currencyID);
        if (held is null && create && currencyID.Length > 0)
            m_regenCurrenciesInfos.Add(held = new(currencyID));
        return held;
    }

    public void UpdateCurrencies(IEnumerable<RegeneratingCurrencySaveData>? restoreInfos)
    {
        foreach (var sent in restoreInfos ?? [])
        {
            if (GetRegeneratingCurrencySaveData(sent.ID) is { } held)
                held.CopyFrom(sent);
            else
                m_regenCurrenciesInfos.Add(new RegeneratingCurrencySaveData(sent.ID, sent.LastRestoreTime));
        }
    }

    /// <summary>Whether any balance is above its limit. That happens to shards when their hero doesn't need them any more.</summary>
    public bool CheckForPendingCurrencyConvert() =>
        m_currencyInfos.Exists(info => Session.GetCurrencyTemplate(info.ID)?.AmountRequiresConversion(Session, info.Balance) == true);
}

/// <summary>One balance.</summary>
public sealed class CurrencySaveData(string id, int balance)
{
    private readonly string m_id = id;
    private int m_balance = balance;

    private CurrencySaveData() : this("", 0) { }

    public string ID => m_id;
    public int Balance => m_balance;

    public bool CanSpend(decimal amount) => amount >= 0 && m_balance >= amount;

    /// <summary>Sets the balance. Use it only to copy the value from the exchange.</summary>
    internal void SetBalance(int value) => m_balance = value;
}
