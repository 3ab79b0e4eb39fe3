using System.Globalization;
using System.Runtime.Serialization;

namespace MORV.Shared;

/// <summary>A number for each period in which purchases are counted.</summary>
public abstract class PurchasesByTimePeriod
{
    public const string TAG_SEPARATOR = ";", COUNT_SEPARATOR = "-";

    public static readonly int FixedSize = Enum.GetValues<TimePeriod>().Length;

    private static readonly string[] sm_periods = Enum.GetNames<TimePeriod>();

    /// <summary>Indexed by <see cref="TimePeriod"/>.</summary>
    private List<int> m_purchases = [0, 0, 0, 0];

    protected PurchasesByTimePeriod()
    {
    }

    protected PurchasesByTimePeriod(string periodicityTags) => UpdateFromString(periodicityTags);

    protected PurchasesByTimePeriod(IEnumerable<int> purchases)
    {
        m_purchases = [.. purchases];
        Validate();
    }

    protected PurchasesByTimePeriod(PurchasesByTimePeriod other) : this(other.m_purchases)
    {
    }

    public enum TimePeriod { Daily, Weekly, Monthly, Lifetime }

    public int GetCount(TimePeriod period) => m_purchases[(int)period];

    public void SetCount(TimePeriod period, int count) => m_purchases[(int)period] = count;

    /// <summary>Parses a text such as "1-daily;5-weekly". Invalid parts are ignored.</summary>
    public void UpdateFromString(string? periodicityTags)
    {
        m_purchases = [];
        Validate();
        foreach (var tag in (periodicityTags ?? "").Split(TAG_SEPARATOR, StringSplitOptions.RemoveEmptyEntries))
        {
            if (tag.Split(COUNT_SEPARATOR, 2) is [var count, var name] && FindPeriod(name.Trim()) is >= 0 and var period)
                m_purchases[period] = int.TryParse(count, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
        }
    }

    /// <summary>Ensures that the list contains one number for each period.</summary>
    public void Validate() =>
        m_purchases = [.. (m_purchases ?? []).Concat(Enumerable.Repeat(0, FixedSize)).Take(FixedSize)];

    /// <summary>Returns the format that <see cref="UpdateFromString"/> reads.</summary>
    public override string ToString() => string.Join(TAG_SEPARATOR, m_purchases.Index().Where(counted => counted.Item > 0)
        .Select(counted => $"{counted.Item}{COUNT_SEPARATOR}{sm_periods[counted.Index].ToLowerInvariant()}"));

    /// <summary>Called after deserialization.</summary>
    public virtual void OnAfterDeserialize() => Validate();

    /// <summary>Called before serialization.</summary>
    [PublicAPI]
    public virtual void OnBeforeSerialize()
    {
    }

    [OnDeserialized]
    private void OnDeserialized(StreamingContext context) => OnAfterDeserialize();

    /// <summary>Finds a period by its name or its number.</summary>
    private static int FindPeriod(string name) =>
        name is [>= '0' and <= '3'] ? name[0] - '0'
        : Array.FindIndex(sm_periods, period => period.Equals(name, StringComparison.OrdinalIgnoreCase));
}

/// <summary>How many times something can be bought in each period; 0 for no limit.</summary>
public sealed class PurchaseLimits : PurchasesByTimePeriod
{
    public PurchaseLimits()
    {
    }

    public PurchaseLimits(string periodicityTags) : base(periodicityTags)
    {
    }

    [PublicAPI] public int DailyLimit => GetCount(TimePeriod.Daily);
    [PublicAPI] public int WeeklyLimit => GetCount(TimePeriod.Weekly);
    [PublicAPI] public int MonthlyLimit => GetCount(TimePeriod.Monthly);
    public int LifetimeLimit => GetCount(TimePeriod.Lifetime);

    public bool HasAny => Enum.GetValues<TimePeriod>().Any(period => GetCount(period) > 0);
}
