namespace MORV.Shared;

/// <summary>The player's balances, and when those that refill last did.</summary>
public sealed class CurrenciesSaveDataContainer : CGSSaveData
{
    private readonly List<CurrencySaveData> m_currencyInfos = [];
    private readonly List<RegeneratingCurrencySaveData> m_regenCurrenciesInfos = [];

    public override string PersistObjectName => "Currencies";
    public IReadOnlyList<CurrencySaveData> CurrencyInfos => m_currencyInfos;

    public CurrencySaveData? GetCurrencySaveData(string? currencyID)
    {
        // PERF: counters ask every frame, and a search with a lambda would allocate.
        foreach (var info in m_currencyInfos)
        {
            if (info.ID == currencyID)
                return info;
        }
        return null;
    }

    public void AddCurrency(CurrencySaveData saveData) => m_currencyInfos.Add(saveData);

    /// <summary>Of a currency that the player never had, not even 0 can be spent.</summary>
    public bool CanSpend(string? currencyID, decimal amount) => GetCurrencySaveData(currencyID)?.CanSpend(amount) ?? false;

    public bool CanSpend(SKUAmount? cost) => cost is not null && CanSpend(cost.ID, cost.Amount);

    /// <summary>Each entry on its own. The service sums them first: see <see cref="GrantHelpers.CanCharge"/>.</summary>
    public bool CanSpend(IEnumerable<SKUAmount?>? costs) => costs?.OfType<SKUAmount>().All(CanSpend) ?? true;

    public long GetLastRestoreTime(string id) => GetRegeneratingCurrencySaveData(id)?.LastRestoreTime ?? 0;

    /// <param name="create">A currency that has never refilled gets a record now.</param>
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

    /// <summary>Whether some balance has come to lie above its limit, as shards do when their hero needs no more.</summary>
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

    /// <summary>Only ever to what the exchange holds.</summary>
    internal void SetBalance(int value) => m_balance = value;
}
