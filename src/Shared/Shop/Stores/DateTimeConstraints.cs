namespace MORV.Shared;

/// <summary>When something is available, in UTC. Start and end are inclusive.</summary>
[DataSheetObject("dateTimeConstraints")]
public sealed class DateTimeConstraints : AutoPropertyBase
{
    /// <summary>If empty, it is available on every day.</summary>
    [DataSheetField("weekdaysAvailable")] public List<DayOfWeek> m_weekdaysAvailable = [];

    /// <summary>In Unix seconds; 0 or negative for no end.</summary>
    [DataSheetField("endTime"), DateTime] public int m_endDate;

    /// <summary>In Unix seconds; 0 or negative for no start.</summary>
    [DataSheetField("startTime"), DateTime] public int m_startDate;

    public DateTime StartDate => ToDateTime(m_startDate);
    public DateTime EndDate => ToDateTime(m_endDate);
    public IReadOnlyList<DayOfWeek>? WeekdaysAvailable => m_weekdaysAvailable;

    public static DateTime ToDateTime(int seconds) => ((double)(seconds * 1000L)).TryParseUTC();

    [PublicAPI]
    public static int FromDateTime(DateTime dateTime) => (int)(dateTime.ToUnixMS() / 1000);

    public bool IsActiveNow(DateTime utcNow) =>
        (m_startDate <= 0 || utcNow >= StartDate)
        && (m_endDate <= 0 || utcNow <= EndDate)
        && (m_weekdaysAvailable is null or [] || m_weekdaysAvailable.Contains(utcNow.DayOfWeek));
}
