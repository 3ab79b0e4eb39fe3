namespace MORV.Shared;

/// <summary>Adds up amounts by SKU, in the order in which the SKUs first appear. Unknown SKUs are ignored.</summary>
public sealed class SKUAmountAccumulator
{
    private readonly GameSession m_session;
    private readonly OrderedDictionary<string, int> m_amounts = [];

    public SKUAmountAccumulator(GameSession session, IEnumerable<SKUAmount?>? amounts = null)
    {
        m_session = session;
        AddAmount(amounts);
    }

    public IReadOnlyDictionary<string, int> Amounts => m_amounts;

    public void AddAmount(SKUAmount? amount)
    {
        if (amount is not null && amount.IsValid(m_session))
            m_amounts[amount.ID] = int.CreateSaturating((long)m_amounts.GetValueOrDefault(amount.ID) + amount.Amount);
    }

    public void AddAmount(IEnumerable<SKUAmount?>? amounts)
    {
        foreach (var amount in amounts ?? [])
            AddAmount(amount);
    }

    public List<SKUAmount> GetTotalsAsSKUAmount(bool excludeZeroAmountSKUs = false) =>
        [.. Totals(excludeZeroAmountSKUs).Select(total => new SKUAmount(total.Key, total.Value))];

    [PublicAPI]
    public List<CurrencyAmount> GetTotalsAsCurrencyAmount(bool excludeZeroAmountSKUs = false) =>
        [.. Totals(excludeZeroAmountSKUs).Select(total => new CurrencyAmount(total.Key, total.Value))];

    [PublicAPI]
    public void Clear() => m_amounts.Clear();

    private IEnumerable<KeyValuePair<string, int>> Totals(bool excludeZero) =>
        m_amounts.Where(total => !excludeZero || total.Value != 0);
}
