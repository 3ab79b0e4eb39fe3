using MORV.Shared;

namespace Platform.Goals;

public enum GoalChangeEvent { Completed, Collected }

/// <summary>A goal was completed or collected, which may count for another one.</summary>
public sealed class GoalChangeEventData(GoalInstance goal, GoalChangeEvent change) : EventData
{
    public GoalInstance Goal { get; } = goal;
    public GoalChangeEvent Event { get; } = change;
}

/// <summary>A goal has advanced.</summary>
public sealed class GoalProgressEventData(GoalInstance goal) : EventData
{
    public GoalInstance Goal { get; } = goal;
}

/// <summary>The goals, for a rule that asks about them.</summary>
public sealed class GoalStateEventData(GoalSystemState goalState) : EventData
{
    public GoalSystemState GoalState { get; } = goalState;
}

/// <summary>A round has ended, and these rewards of its goals were reached and never collected: they have to go out now.</summary>
public sealed class UnclaimedGoalRewardsData(IReadOnlyList<SKUAmount> rewards) : EventData
{
    public IReadOnlyList<SKUAmount> Rewards { get; } = rewards;
}
