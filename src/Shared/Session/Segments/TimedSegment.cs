namespace MORV.Shared;

/// <summary>A segment that players can enter from its start to its cutoff, and leave at its end. Dates are Unix seconds.</summary>
public sealed class TimedSegment
{
    [DataSheetField("name"), JsonProperty("Name")] public string m_name = "";
    [DataSheetField("startDate"), JsonProperty("StartDate"), DateTime, DateTimeFieldImporter] public double m_startDateInSeconds;
    [DataSheetField("cutoffDate"), JsonProperty("CutoffDate"), DateTime, DateTimeFieldImporter] public double m_cutoffDateInSeconds;
    [DataSheetField("endDate"), JsonProperty("EndDate"), DateTime, DateTimeFieldImporter] public double m_endDateInSeconds;
    [DataSheetField("newUsers"), JsonProperty("NewUsers")] public bool m_restrictedToNewUsers;
    [DataSheetField("eval"), JsonProperty("Evaluator")] public SegmentEvaluator? m_segmentEvaluator;

    public string Name => m_name;
    public double StartDate => m_startDateInSeconds;
    public double CutoffDate => m_cutoffDateInSeconds;
    public double EndDate => m_endDateInSeconds;

    /// <summary>Only at an account's first login.</summary>
    public bool IsRestrictedToNewUsers => m_restrictedToNewUsers;

    /// <summary>Null: nobody enters.</summary>
    public SegmentEvaluator? Evaluator => m_segmentEvaluator;

    public static double DateTimeToSeconds(DateTime date) => new DateTimeOffset(date).ToUnixTimeSeconds();

    public static bool IsInRange(double value, double inclusiveStart, double exclusiveEnd) => inclusiveStart <= value && value < exclusiveEnd;

    /// <summary>A cutoff that doesn't lie between start and end doesn't count.</summary>
    public bool CanBeEnteredAt(double now) => IsInRange(now, StartDate, IsInRange(CutoffDate, StartDate, EndDate) ? CutoffDate : EndDate);

    /// <summary>Whether it takes this player. When it does so, <see cref="CanBeEnteredAt"/> tells.</summary>
    /// <param name="isNew">It is the account's first login.</param>
    public bool LetsIn(string pid, bool isNew) => (isNew || !IsRestrictedToNewUsers) && Evaluator?.ShouldEnter(pid) == true;
}
