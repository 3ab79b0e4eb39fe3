namespace Platform.PeriodicRewards;

/// <summary>A sequence of calendars. A player's place in it consists of the index of a calendar and the index of a day in it.</summary>
[CreateETLObjectType("rewardscheduleset")]
public sealed class RewardScheduleSet : TemplateObject
{
    public List<RewardSchedule> m_schedules = [];

    /// <summary>The calendar to continue with after the last one, and after a missed day.</summary>
    public int m_restartIndex;

    public ScheduleEvaluator? m_evaluator;

    public int Count => m_schedules?.Count ?? 0;
    public int RestartIndex => m_restartIndex;
    public IReadOnlyList<RewardSchedule> Schedules => m_schedules;
    public ScheduleEvaluator? Evaluator => m_evaluator;

    /// <returns>Null if there is no such calendar.</returns>
    public RewardSchedule? GetSchedule(int index) => index >= 0 && index < Count ? m_schedules[index] : null;

    public bool HasEnabledSchedule() => m_schedules?.Exists(schedule => schedule.Enabled) == true;

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_evaluator is null)
            report.Error(this, nameof(m_evaluator), "is missing, so no reward would ever be due");
        if (GetSchedule(m_restartIndex) is not { Enabled: true, Count: > 0 })
            report.Error(this, nameof(m_restartIndex), $"{m_restartIndex} isn't the index of an enabled calendar with rewards");
        if (m_schedules.Exists(calendar => calendar.m_rewardList.Exists(day => day.SKUs.Count == 0)))
            report.Error(this, nameof(m_schedules), "a day has no rewards, so players who reach it can't claim it, and never get past it");
    }
}
