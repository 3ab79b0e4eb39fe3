using Platform.Accounting;

namespace MORV.Tests;

/// <summary>Records what the player has earned and spent in each currency, and why.</summary>
public sealed class CurrencyLedger
{
    /// <summary>The currencies that a player looks at each evening.</summary>
    private static readonly (string SKU, string Name)[] sm_shown =
    [
        (TestSKUs.GOLD, "gold"), (TestSKUs.AMBER, "amber"), ("ZL-MORV2-BASIC-4", "tales"), ("ZL-MORV2-BASIC-3", "throws"), ("ZL-MORV2-BASIC-36", "letters"),
    ];

    /// <summary>
    /// The value of each currency in amber, by the economy's common scale. Clippings, threads and the shops' own coins are valued by their
    /// price.
    /// </summary>
    private static readonly Dictionary<string, double> sm_worth = new()
    {
        [TestSKUs.GOLD] = 1 / 40.0, [TestSKUs.AMBER] = 1, [TestSKUs.TALES] = 1 / 10.0, ["ZL-MORV2-BASIC-3"] = 2.5,
        ["ZL-MORV2-BASIC-36"] = 150, ["ZL-MORV2-BASIC-35"] = 400, ["ZL-MORV2-BASIC-5"] = 10,
        ["ZL-MORV2-BASIC-98"] = 1.25, ["ZL-MORV2-BASIC-99"] = 1.25, ["ZL-MORV2-BASIC-100"] = 1.25,
        ["ZL-MORV2-THREAD-1"] = 4, ["ZL-MORV2-THREAD-2"] = 8, ["ZL-MORV2-THREAD-3"] = 16,
    };

    /// <summary>The value in amber of a piece of gear or a die, from plain to fabled. With these values a hat box is worth 50.</summary>
    private static readonly double[] sm_worthOfItems = [12, 40, 130, 300, 600];

    private const double WORTH_OF_A_CLIPPING = 7.5;

    private readonly GameSession m_session;
    private readonly Func<string> m_place;
    private readonly Dictionary<string, Dictionary<string, (decimal In, decimal Out)>> m_changes = [];

    /// <param name="place">Returns where the player is fighting now.</param>
    public CurrencyLedger(GameSession session, Func<string> place)
    {
        m_session = session;
        m_place = place;
        session.Exchange.OnBalanceChanged += Record;
        session.OnItemCacheUpdated += CountItems;
        CountItems();
    }

    private readonly Dictionary<(string Place, string SKU), decimal> m_earned = [];
    private readonly Dictionary<string, double> m_worthOfItems = [];
    private readonly HashSet<string> m_items = [];

    public static string BalanceHeader => string.Concat(sm_shown.Select(shown => $"{shown.Name,8}"));

    public string Balances() => string.Concat(sm_shown.Select(shown => $"{m_session.GetBalance(shown.SKU),8}"));

    public void Print()
    {
        Console.WriteLine("currency: earned, spent, balance; the main reasons");
        foreach (var (sku, changes) in m_changes.OrderBy(entry => entry.Key, StringComparer.Ordinal))
        {
            var reasons = changes.OrderByDescending(change => change.Value.In + change.Value.Out)
                .Select(change => $"{change.Key} {(change.Value.In > 0 ? $"+{change.Value.In:0}" : "")}{(change.Value.Out > 0 ? $"-{change.Value.Out:0}" : "")}");
            Console.WriteLine($"{m_session.GetCurrencyTemplate(sku)?.name ?? sku}: +{changes.Values.Sum(change => change.In):0} "
                + $"-{changes.Values.Sum(change => change.Out):0} ={m_session.GetBalance(sku)}; {string.Join(", ", reasons.Take(12))}");
        }
    }

    /// <param name="timeSpent">The seconds spent in each place.</param>
    public void PrintPlaces(IReadOnlyDictionary<string, double> timeSpent)
    {
        Console.WriteLine($"{"earned per hour of play, by place",-34}{BalanceHeader}  total value in amber, with items and other currencies");
        foreach (var (place, seconds) in timeSpent.Where(place => place.Value > 0))
        {
            var hours = seconds / TimeHelpers.SECONDS_PER_HOUR;
            Console.WriteLine($"{place,-20}{seconds / TimeHelpers.SECONDS_PER_MINUTE,6:0} minutes"
                + string.Concat(sm_shown.Select(shown => $"{(double)m_earned.GetValueOrDefault((place, shown.SKU)) / hours,8:0}"))
                + $"{WorthOf(place) / hours,8:0}");
        }
    }

    private double WorthOf(string place) => m_worthOfItems.GetValueOrDefault(place) + m_earned.Where(earned => earned.Key.Place == place)
        .Sum(earned => (double)earned.Value * (sm_worth.TryGetValue(earned.Key.SKU, out var worth) ? worth
            : earned.Key.SKU.Contains("-SHARD-", StringComparison.Ordinal) ? WORTH_OF_A_CLIPPING : 0));

    /// <summary>Counts each new piece once, for the place where it was found.</summary>
    private void CountItems()
    {
        var rarities = m_session.GameSettings.RarityDescriptors;
        foreach (var item in m_session.ItemSaveDatas.Where(item => m_items.Add(item.InventoryID)))
        {
            var rarity = rarities.IndexOf(item.GetTemplate(m_session.Loader)?.GetRarityDescriptor(m_session)?.TID ?? 0);
            m_worthOfItems[m_place()] = m_worthOfItems.GetValueOrDefault(m_place()) + (rarity < 0 ? 0 : sm_worthOfItems[rarity]);
        }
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
