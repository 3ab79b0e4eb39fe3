using Platform.Goals;

namespace MORV.Shared;

/// <summary>Is done from the start: a present.</summary>
public sealed class AlwaysSucceedProgressCounter : ProgressCounterT<EventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) => 1;

    protected override int GetProgressForEventInternal(GoalInstance goal, EventData data) => 1;
}
