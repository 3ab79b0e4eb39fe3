namespace MORV.Shared;

/// <summary>When a store gets new things by itself, and what it costs to have it do so at once. All times are UTC.</summary>
[DataSheetObject("refreshSettings")]
public sealed class RefreshSettings : IValidatable
{
    /// <summary>What a refresh costs that isn't to be had.</summary>
    public const int UNAFFORDABLE = int.MaxValue;

    // By itself: at the beginning of these weekdays and days of the month, and at these seconds of each day.
    [DataSheetField("refreshWeekDay")] public List<DayOfWeek> m_autoRefreshWeeklyIntervals = [];
    [DataSheetField("refreshTime")] public List<int> m_autoRefreshDailyIntervals = [];
    [DataSheetField("refreshMonthDay")] public List<int> m_autoRefreshMonthlyIntervals = [];

    /// <summary>Raised when the catalogue has changed so much that things from before must go.</summary>
    [DataSheetField("forceRefreshOnVersionChange")] public int m_forceRefreshOnVersionChange;

    // For a price. 0: as often as the player likes.
    [DataSheetField("manualRefreshCap")] public int m_manualRefreshCap;

    /// <summary>Of the first, the second and so on; the last one holds from then on.</summary>
    [DataSheetField("manualRefreshCost")] public List<int> m_manualRefreshCosts = [];

    /// <summary>Empty: it can't be done.</summary>
    [DataSheetField("manualRefreshCurrency")] public string m_manualRefreshCurrencyID = "";

    public IReadOnlyList<DayOfWeek>? AutoRefreshWeeklyIntervals => m_autoRefreshWeeklyIntervals;
    public IReadOnlyList<TimeSpan>? AutoRefreshDailyIntervals => m_autoRefreshDailyIntervals?.ConvertAll(time => TimeSpan.FromSeconds(time));
    public IReadOnlyList<int>? AutoRefreshMonthlyIntervals => m_autoRefreshMonthlyIntervals;
    public int ForceRefreshOnVersionChange => m_forceRefreshOnVersionChange;
    public int ManualRefreshCap => m_manualRefreshCap;
    public IReadOnlyList<int>? ManualRefreshCosts => m_manualRefreshCosts;
    public string ManualRefreshCurrencyID => m_manualRefreshCurrencyID;

    public bool IsAutoRefreshEnabled =>
        m_autoRefreshDailyIntervals is [_, ..] || m_autoRefreshWeeklyIntervals is [_, ..] || m_autoRefreshMonthlyIntervals is [_, ..];

    public bool IsManualRefreshEnabled => !string.IsNullOrEmpty(m_manualRefreshCurrencyID);

    /// <param name="refreshCounter">How many refreshes have been paid for already.</param>
    public int GetRefreshCost(int refreshCounter) =>
        m_manualRefreshCap > 0 && refreshCounter >= m_manualRefreshCap ? UNAFFORDABLE
        : refreshCounter >= 0 && refreshCounter < m_manualRefreshCosts?.Count ? m_manualRefreshCosts[refreshCounter]
        : (m_manualRefreshCosts ?? []).LastOrDefault();

    /// <summary>The next refresh that comes by itself; null: none does.</summary>
    public DateTime? GetNextAutoRefreshInterval(DateTime from) => !IsAutoRefreshEnabled ? null : new[]
    {
        GetNextAutoRefreshIntervalDaily(from), GetNextAutoRefreshIntervalWeekly(from), GetNextAutoRefreshIntervalMonthly(from),
    }.Min();

    // Of each kind the next after this moment; the latest date there is, if the kind isn't used.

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

    /// <summary>A day that the month doesn't have falls into the next one.</summary>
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
            report.Error(this, nameof(m_autoRefreshDailyIntervals), $"they are seconds of a day: 0 to {TimeHelpers.SECONDS_PER_DAY - 1}");
        if (m_autoRefreshMonthlyIntervals.Exists(day => day is < 1 or > 31))
            report.Error(this, nameof(m_autoRefreshMonthlyIntervals), "they are days of a month: 1 to 31");
        CheckOrder(report, nameof(m_autoRefreshDailyIntervals), m_autoRefreshDailyIntervals);
        CheckOrder(report, nameof(m_autoRefreshWeeklyIntervals), m_autoRefreshWeeklyIntervals);
        CheckOrder(report, nameof(m_autoRefreshMonthlyIntervals), m_autoRefreshMonthlyIntervals);
        if (IsManualRefreshEnabled && !IsAutoRefreshEnabled)
            report.Error(this, nameof(m_manualRefreshCurrencyID), "the button for it is only shown by stores that also change by themselves");
        if (IsManualRefreshEnabled && !PricingInfo.IsFreeCurrency(m_manualRefreshCurrencyID))
            ItemFactory.CheckSKU<CurrencyCreator>(report, this, nameof(m_manualRefreshCurrencyID), m_manualRefreshCurrencyID);
    }

    private void CheckOrder<T>(ContentReport report, string field, List<T>? times)
    {
        if (times?.SequenceEqual(times.Order()) == false)
            report.Error(this, field, "the earliest must come first, or some are passed over; a week begins with Sunday");
    }
}
