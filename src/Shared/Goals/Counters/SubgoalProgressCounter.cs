namespace Platform.Goals;

/// <summary>Counts how many of the goal's subgoals are completed, or collected.</summary>
public sealed class SubgoalProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    public GoalChangeEvent m_subgoalChangeEvent;

    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) =>
        data.Event == m_subgoalChangeEvent && goal.Subgoals.Contains(data.Goal)
            ? Math.Max(0, goal.CountSubgoalChanges(data.Event) - goal.Progress)
            : 0;
}

/// <summary>For a subgoal that is a stage of its parent: it uses the parent's progress.</summary>
public sealed class ParentGoalProgressCounter : ProgressCounterT<GoalProgressEventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        goalState.FindParentGoal(goal)?.Progress ?? base.GetInitialProgress(goal, goalState);

    protected override int GetProgressForEventInternal(GoalInstance goal, GoalProgressEventData data) =>
        data.Goal.Subgoals.Contains(goal) ? Math.Max(0, data.Goal.Progress - goal.Progress) : 0;
}
