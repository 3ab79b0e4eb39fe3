using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts movement rolls on boards.</summary>
public sealed class BoardRollProgressCounter : ProgressCounterT<BoardRollData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, BoardRollData data) => 1;
}

public sealed class BoardRollData(int rollResult) : EventData
{
    public int RollResult { get; } = rollResult;
}
