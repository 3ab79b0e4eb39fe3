namespace MORV.Shared;

/// <summary>A segment that players can enter between its start and cutoff dates, and leave at its end date. Dates are in Unix seconds.</summary>
public sealed class TimedSegment : AutoPropertyBase
{
    [DataSheetField("name"), JsonProperty("Name")] public string m_name = "";
    [DataSheetField("startDate"), JsonProperty("StartDate"), DateTime, DateTimeFieldImporter] public double m_startDateInSeconds;
    [DataSheetField("cutoffDate"), JsonProperty("CutoffDate"), DateTime, DateTimeFieldImporter] public double m_cutoffDateInSeconds;
    [DataSheetField("endDate"), JsonProperty("EndDate"), DateTime, DateTimeFieldImporter] public double m_endDateInSeconds;
    [DataSheetField("newUsers"), JsonProperty("NewUsers")] private readonly bool m_restrictedToNewUsers;
    [DataSheetField("eval"), JsonProperty("Evaluator")] public SegmentEvaluator? m_segmentEvaluator;

    public string Name => m_name;
    public double StartDate => m_startDateInSeconds;
    public double CutoffDate => m_cutoffDateInSeconds;
    public double EndDate => m_endDateInSeconds;

    /// <summary>Whether players can only enter at the first login of an account.</summary>
    public bool IsRestrictedToNewUsers => m_restrictedToNewUsers;

    /// <summary>If null, nobody can enter.</summary>
    public SegmentEvaluator? Evaluator => m_segmentEvaluator;

    public static double DateTimeToSeconds(DateTime date) => new DateTimeOffset(date).ToUnixTimeSeconds();

    public static bool IsInRange(double value, double inclusiveStart, double exclusiveEnd) => inclusiveStart <= value && value < exclusiveEnd;

    /// <summary>The cutoff date is ignored if it isn't between start and end.</summary>
    public bool CanBeEnteredAt(double now) => IsInRange(now, StartDate, IsInRange(CutoffDate, StartDate, EndDate) ? CutoffDate : EndDate);

    /// <summary>Whether this player can enter. Doesn't check the dates; use <see cref="CanBeEnteredAt"/> for that.</summary>
    /// <param name="isNew">Whether this is the first login of the account.</param>
    public bool LetsIn(string pid, bool isNew) => (isNew || !IsRestrictedToNewUsers) && Evaluator?.ShouldEnter(pid) == true;
}
