using Platform.Goals;

namespace MORV.Shared;

/// <summary>Completes its goal at once, which makes the reward a present.</summary>
public sealed class AlwaysSucceedProgressCounter : ProgressCounterT<EventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) => 1;

    protected override int GetProgressForEventInternal(GoalInstance goal, EventData data) => 1;
}
