namespace Platform.PeriodicRewards;

/// <summary>Calendars that follow one another. A player's place in them is the index of a calendar and of a day in it.</summary>
[CreateETLObjectType("rewardscheduleset")]
public sealed class RewardScheduleSet : TemplateObject
{
    public List<RewardSchedule> m_schedules = [];

    /// <summary>The calendar with which it goes on after the last one, and after a missed day.</summary>
    public int m_restartIndex;

    public ScheduleEvaluator? m_evaluator;

    public int Count => m_schedules?.Count ?? 0;
    public int RestartIndex => m_restartIndex;
    public IReadOnlyList<RewardSchedule> Schedules => m_schedules;
    public ScheduleEvaluator? Evaluator => m_evaluator;

    /// <returns>Null: it has no such calendar.</returns>
    public RewardSchedule? GetSchedule(int index) => index >= 0 && index < Count ? m_schedules[index] : null;

    public bool HasEnabledSchedule() => m_schedules?.Exists(schedule => schedule.m_enabled) == true;

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_evaluator is null)
            report.Error(this, nameof(m_evaluator), "is missing: nothing would ever be due");
        if (GetSchedule(m_restartIndex) is not { Enabled: true, Count: > 0 })
            report.Error(this, nameof(m_restartIndex), $"{m_restartIndex} is no calendar that gives anything");
        if (m_schedules.Exists(calendar => calendar.m_rewardList.Exists(day => day.m_skus.Count == 0)))
            report.Error(this, nameof(m_schedules), "a day gives nothing: who comes to it can't claim it, and so never gets past it");
    }
}
