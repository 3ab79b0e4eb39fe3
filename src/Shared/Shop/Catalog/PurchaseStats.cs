namespace MORV.Shared;

/// <summary>How many times an item was bought in each period, and when it was last bought.</summary>
public sealed class PurchaseStats : PurchasesByTimePeriod
{
    public DateTime m_lastPurchaseTime;

    public PurchaseStats()
    {
    }

    public PurchaseStats(PurchaseStats other) : base(other) => m_lastPurchaseTime = other.m_lastPurchaseTime;

    public PurchaseStats(DateTime lastPurchaseTime, IEnumerable<int> purchases) : base(purchases) => m_lastPurchaseTime = lastPurchaseTime;

    public DateTime LastPurchaseTime { get => m_lastPurchaseTime; set => m_lastPurchaseTime = value; }

    [PublicAPI] public int DailyCount => GetCount(TimePeriod.Daily);
    [PublicAPI] public int WeeklyCount => GetCount(TimePeriod.Weekly);
    [PublicAPI] public int MonthlyCount => GetCount(TimePeriod.Monthly);
    public int LifetimeCount => GetCount(TimePeriod.Lifetime);

    /// <summary>Returns the end of the period that contains the last purchase. Weeks end on Saturday, and a lifetime never ends.</summary>
    public DateTime EndOf(TimePeriod period)
    {
        var day = m_lastPurchaseTime.Date;
        return period switch
        {
            TimePeriod.Daily => day.AddDays(1),
            TimePeriod.Weekly => day.AddDays(7 - (int)day.DayOfWeek),
            TimePeriod.Monthly => day.AddDays(1 - day.Day).AddMonths(1),
            _ => DateTime.MaxValue,
        };
    }

    /// <summary>Returns the number of purchases that count towards the current limit. It is 0 if the period is over.</summary>
    public int GetCount(TimePeriod period, DateTime now) => EndOf(period) > now ? GetCount(period) : 0;

    public void Increment(DateTime now, int amount)
    {
        if (amount < 1)
            throw new ArgumentOutOfRangeException(nameof(amount), "Amount must be > 0");
        m_lastPurchaseTime = now;
        foreach (var period in Enum.GetValues<TimePeriod>())
            SetCount(period, int.CreateSaturating((long)GetCount(period) + amount));
    }

    /// <summary>Resets the count of a period, except for a lifetime.</summary>
    public void Reset(TimePeriod period)
    {
        if (period != TimePeriod.Lifetime)
            SetCount(period, 0);
    }

    /// <summary>Resets all counts, including that of the lifetime.</summary>
    public void ResetAll() => Array.ForEach(Enum.GetValues<TimePeriod>(), period => SetCount(period, 0));
}
