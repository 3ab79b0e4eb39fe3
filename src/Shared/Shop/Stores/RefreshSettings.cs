namespace MORV.Shared;

/// <summary>When a store is refreshed automatically, and the price for refreshing it immediately. All times are in UTC.</summary>
[DataSheetObject("refreshSettings")]
public sealed class RefreshSettings : AutoPropertyBase, IValidatable
{
    /// <inheritdoc cref="PricingInfo.FREE"/>
    public const string FREE = PricingInfo.FREE;

    /// <summary>The price of a refresh that isn't available.</summary>
    public const int UNAFFORDABLE = int.MaxValue;

    // Automatic refreshes: at the start of these weekdays and days of the month, and at these times of each day in seconds.
    [DataSheetField("refreshWeekDay")] public List<DayOfWeek> m_autoRefreshWeeklyIntervals = [];
    [DataSheetField("refreshTime")] public List<int> m_autoRefreshDailyIntervals = [];
    [DataSheetField("refreshMonthDay")] public List<int> m_autoRefreshMonthlyIntervals = [];

    /// <summary>Must be increased if the catalogue has changed so much that stores can't keep their old contents.</summary>
    [DataSheetField("forceRefreshOnVersionChange")] private readonly int m_forceRefreshOnVersionChange;

    // Refreshes that the player pays for. The cap is 0 for no limit.
    [DataSheetField("manualRefreshCap")] private readonly int m_manualRefreshCap;

    /// <summary>The price of the first refresh, the second, and so on. The last one is used for all further refreshes.</summary>
    [DataSheetField("manualRefreshCost")] private readonly List<int> m_manualRefreshCosts = [];

    /// <summary>Empty if players can't refresh the store.</summary>
    [DataSheetField("manualRefreshCurrency")] private readonly string m_manualRefreshCurrencyID = "";

    public IReadOnlyList<DayOfWeek>? AutoRefreshWeeklyIntervals => m_autoRefreshWeeklyIntervals;
    [PublicAPI]
    public IReadOnlyList<TimeSpan>? AutoRefreshDailyIntervals => m_autoRefreshDailyIntervals?.ConvertAll(time => TimeSpan.FromSeconds(time));
    public IReadOnlyList<int>? AutoRefreshMonthlyIntervals => m_autoRefreshMonthlyIntervals;
    public int ForceRefreshOnVersionChange => m_forceRefreshOnVersionChange;
    public int ManualRefreshCap => m_manualRefreshCap;
    public IReadOnlyList<int>? ManualRefreshCosts => m_manualRefreshCosts;
    public string ManualRefreshCurrencyID => m_manualRefreshCurrencyID;

    public bool IsAutoRefreshEnabled =>
        m_autoRefreshDailyIntervals is [_, ..] || m_autoRefreshWeeklyIntervals is [_, ..] || m_autoRefreshMonthlyIntervals is [_, ..];

    public bool IsManualRefreshEnabled => !string.IsNullOrEmpty(m_manualRefreshCurrencyID);

    /// <param name="refreshCounter">How many refreshes the player has already paid for.</param>
    public int GetRefreshCost(int refreshCounter) =>
        m_manualRefreshCap > 0 && refreshCounter >= m_manualRefreshCap ? UNAFFORDABLE
        : refreshCounter >= 0 && refreshCounter < m_manualRefreshCosts?.Count ? m_manualRefreshCosts[refreshCounter]
        : (m_manualRefreshCosts ?? []).LastOrDefault();

    /// <summary>Returns the time of the next automatic refresh, or null if there are none.</summary>
    public DateTime? GetNextAutoRefreshInterval(DateTime from) => !IsAutoRefreshEnabled ? null : new[]
    {
        GetNextAutoRefreshIntervalDaily(from), GetNextAutoRefreshIntervalWeekly(from), GetNextAutoRefreshIntervalMonthly(from),
    }.Min();

    // Each of these returns the next time of one kind, or the maximum date if that kind isn't used.

    public DateTime GetNextAutoRefreshIntervalDaily(DateTime from)
    {
        if (m_autoRefreshDailyIntervals is not [var first, ..] times)
            return DateTime.MaxValue;
        var later = times.FindIndex(time => TimeSpan.FromSeconds(time) > from.TimeOfDay);
        return later >= 0 ? from.Date.AddSeconds(times[later]) : from.Date.AddDays(1).AddSeconds(first);
    }

    public DateTime GetNextAutoRefreshIntervalWeekly(DateTime from)
    {
        if (m_autoRefreshWeeklyIntervals is not [var first, ..] days)
            return DateTime.MaxValue;
        var later = days.FindIndex(day => day > from.DayOfWeek);
        return from.Date.AddDays(later >= 0 ? days[later] - from.DayOfWeek : first - from.DayOfWeek + 7);
    }

    /// <summary>If the month is too short for a day, the refresh takes place in the following month.</summary>
    public DateTime GetNextAutoRefreshIntervalMonthly(DateTime from)
    {
        if (m_autoRefreshMonthlyIntervals is not [var first, ..] days)
            return DateTime.MaxValue;
        var later = days.FindIndex(day => day > from.Day);
        var month = from.Date.AddDays(1 - from.Day);
        return later >= 0 ? month.AddDays(days[later] - 1) : month.AddMonths(1).AddDays(first - 1);
    }

    public void Check(ContentReport report)
    {
        if (m_autoRefreshDailyIntervals.Exists(time => time is < 0 or >= TimeHelpers.SECONDS_PER_DAY))
            report.Error(this, nameof(m_autoRefreshDailyIntervals), $"each must be a second of the day, from 0 to {TimeHelpers.SECONDS_PER_DAY - 1}");
        if (m_autoRefreshMonthlyIntervals.Exists(day => day is < 1 or > 31))
            report.Error(this, nameof(m_autoRefreshMonthlyIntervals), "each must be a day of the month, from 1 to 31");
        CheckOrder(report, nameof(m_autoRefreshDailyIntervals), m_autoRefreshDailyIntervals);
        CheckOrder(report, nameof(m_autoRefreshWeeklyIntervals), m_autoRefreshWeeklyIntervals);
        CheckOrder(report, nameof(m_autoRefreshMonthlyIntervals), m_autoRefreshMonthlyIntervals);
        if (IsManualRefreshEnabled && !IsAutoRefreshEnabled)
            report.Error(this, nameof(m_manualRefreshCurrencyID), "only stores that also refresh automatically show the button for it");
        if (IsManualRefreshEnabled && !PricingInfo.IsFreeCurrency(m_manualRefreshCurrencyID))
            ItemFactory.CheckSKU<CurrencyCreator>(report, this, nameof(m_manualRefreshCurrencyID), m_manualRefreshCurrencyID);
    }

    private void CheckOrder<T>(ContentReport report, string field, List<T>? times)
    {
        if (times?.SequenceEqual(times.Order()) == false)
            report.Error(this, field, "must be in ascending order, otherwise some refreshes are skipped; weeks begin on Sunday");
    }
}
