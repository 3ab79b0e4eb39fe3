using Platform.Goals;

namespace MORV.Shared;

/// <summary>Waits until the player is online at a certain time of day, by their local clock.</summary>
public sealed class TimeOfDayProgressCounter : ProgressCounterT<TimeOfDayEventData>
{
    /// <summary>In seconds after midnight.</summary>
    public double m_timeStart, m_timeEnd;

    protected override int GetProgressForEventInternal(GoalInstance goal, TimeOfDayEventData data) =>
        !goal.IsCompleted && m_timeStart >= 0 && m_timeStart <= data.SecondsSinceDayStart && data.SecondsSinceDayStart < m_timeEnd ? 1 : 0;
}

public sealed class TimeOfDayEventData(double secondsSinceDayStart) : EventData
{
    public double SecondsSinceDayStart { get; } = secondsSinceDayStart;
}
