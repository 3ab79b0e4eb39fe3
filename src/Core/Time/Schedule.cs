using static TimeHelpers;

/// <summary>An authored time window that can repeat. All values are in seconds; 0 means none.</summary>
[DataSheetObject(AllFields = true)]
public sealed class Schedule : FoldoutAutoProperty
{
    [DateTime, DateTimeFieldImporter] public double m_startDate;
    [Time, TimeFieldImporter] public double m_startInterval;
    [Time, TimeFieldImporter] public double m_duration;
    [DateTime, DateTimeFieldImporter] public double m_revealDate;

    public DateTime StartDate => DateTimeForUnixSeconds(m_startDate);

    public DateTime RevealDate => DateTimeForUnixSeconds(m_revealDate);

    public TimeSpan StartInterval => SpanForSeconds(m_startInterval);

    public TimeSpan Duration => SpanForSeconds(m_duration);

    private bool Repeats => m_startInterval > 0;

    /// <summary>
    /// Returns the start of the latest window that has begun, whether it is over or not; the epoch if none has. Without repetition, returns
    /// the start of the only window even if it lies ahead, or the current time if there is no start date.
    /// </summary>
    public DateTime GetStartTime(DateTime currentTime)
    {
        if (!Repeats)
            return m_startDate > 0 ? StartDate : currentTime;
        if (StartDate <= EPOCH_START || StartDate > currentTime)
            return EPOCH_START;
        return StartDate + SpanForSeconds(Math.Floor((currentTime - StartDate).TotalSeconds / m_startInterval) * m_startInterval);
    }

    public DateTime GetEndTime(DateTime currentTime) => After(GetStartTime(currentTime), Duration);

    public DateTime GetNextStartTime(DateTime currentTime) => Repeats ? After(GetStartTime(currentTime), StartInterval) : EPOCH_START;

    public DateTime GetPreviousEndTime(DateTime currentTime) => Repeats ? GetEndTime(currentTime - StartInterval) : EPOCH_START;

    public DateTime GetRevealTime() => m_revealDate > 0 ? RevealDate : EPOCH_START;

    private static DateTime After(DateTime start, TimeSpan span) => start == EPOCH_START ? start : start + span;
}
