using Platform.Accounting;

namespace MORV.Tests;

/// <summary>What came in and went out of each currency, and why.</summary>
public sealed class CurrencyLedger
{
    /// <summary>The ones that a player looks at each evening.</summary>
    private static readonly (string SKU, string Name)[] sm_shown =
    [
        (TestSKUs.GOLD, "gold"), (TestSKUs.AMBER, "amber"), ("ZL-MORV2-BASIC-4", "tales"), ("ZL-MORV2-BASIC-3", "throws"), ("ZL-MORV2-BASIC-36", "letters"),
    ];

    private readonly GameSession m_session;
    private readonly Func<string> m_place;
    private readonly Dictionary<string, Dictionary<string, (decimal In, decimal Out)>> m_changes = [];

    /// <param name="place">Where the player fights now.</param>
    public CurrencyLedger(GameSession session, Func<string> place)
    {
        (m_session, m_place) = (session, place);
        session.Exchange.OnBalanceChanged += Record;
    }

    private readonly Dictionary<(string Place, string SKU), decimal> m_earned = [];

    public static string BalanceHeader => string.Concat(sm_shown.Select(shown => $"{shown.Name,8}"));

    public string Balances() => string.Concat(sm_shown.Select(shown => $"{m_session.GetBalance(shown.SKU),8}"));

    public void Print()
    {
        Console.WriteLine("currency: in, out, left; the largest reasons");
        foreach (var (sku, changes) in m_changes.OrderBy(entry => entry.Key, StringComparer.Ordinal))
        {
            var reasons = changes.OrderByDescending(change => change.Value.In + change.Value.Out)
                .Select(change => $"{change.Key} {(change.Value.In > 0 ? $"+{change.Value.In:0}" : "")}{(change.Value.Out > 0 ? $"-{change.Value.Out:0}" : "")}");
            Console.WriteLine($"{m_session.GetCurrencyTemplate(sku)?.name ?? sku}: +{changes.Values.Sum(change => change.In):0} "
                + $"-{changes.Values.Sum(change => change.Out):0} ={m_session.GetBalance(sku)}; {string.Join(", ", reasons.Take(12))}");
        }
    }

    /// <param name="timeSpent">In seconds, by place.</param>
    public void PrintPlaces(IReadOnlyDictionary<string, double> timeSpent)
    {
        Console.WriteLine("earned an hour of play, while being there: " + BalanceHeader);
        foreach (var (place, seconds) in timeSpent.Where(place => place.Value > 0))
            Console.WriteLine($"{place,-20}{seconds / TimeHelpers.SECONDS_PER_MINUTE,6:0} minutes" + string.Concat(sm_shown.Select(shown =>
                $"{(double)m_earned.GetValueOrDefault((place, shown.SKU)) * TimeHelpers.SECONDS_PER_HOUR / seconds,8:0}")));
    }

    private void Record(Currency currency, decimal change, PurchaseInfo why)
    {
        if (!m_changes.TryGetValue(currency.ID, out var changes))
            m_changes[currency.ID] = changes = [];
        if (change > 0)
            m_earned[(m_place(), currency.ID)] = m_earned.GetValueOrDefault((m_place(), currency.ID)) + change;
        var reason = why.Source == AccountingHelpers.COMBAT_REWARD ? $"fights: {m_place()}" : why.Source.Length > 0 ? why.Source : $"{why.Reason}";
        var (came, went) = changes.GetValueOrDefault(reason);
        changes[reason] = change > 0 ? (came + change, went) : (came, went - change);
    }
}
