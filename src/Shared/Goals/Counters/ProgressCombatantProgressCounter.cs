using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts how many levels or ranks heroes gain, depending on the type of progress.</summary>
public sealed class ProgressCombatantProgressCounter : ProgressCounterT<CombatantProgressData>
{
    public ProgressionType m_progressionType;

    protected override int GetProgressForEventInternal(GoalInstance goal, CombatantProgressData data) =>
        data.Track == m_progressionType ? Math.Max(data.ProgressDelta, 0) : 0;
}

public sealed class CombatantProgressData(ProgressionType track, int progressDelta) : EventData
{
    public ProgressionType Track { get; } = track;
    public int ProgressDelta { get; } = progressDelta;
}
