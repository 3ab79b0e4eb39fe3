using MORV.Shared;

namespace Platform.Goals;

public enum GoalChangeEvent { Completed, Collected }

/// <summary>Posted when a goal is completed or collected, because other goals may count that.</summary>
public sealed class GoalChangeEventData(GoalInstance goal, GoalChangeEvent change) : EventData
{
    public GoalInstance Goal { get; } = goal;
    public GoalChangeEvent Event { get; } = change;
}

/// <summary>Posted when a goal has advanced.</summary>
public sealed class GoalProgressEventData(GoalInstance goal) : EventData
{
    public GoalInstance Goal { get; } = goal;
}

/// <summary>Gives requirements access to the goals.</summary>
public sealed class GoalStateEventData(GoalSystemState goalState) : EventData
{
    public GoalSystemState GoalState { get; } = goalState;
}

/// <summary>Posted at the end of a round with the rewards that were reached but never collected, so that they are handed out now.</summary>
public sealed class UnclaimedGoalRewardsData(IReadOnlyList<SKUAmount> rewards) : EventData
{
    public IReadOnlyList<SKUAmount> Rewards { get; } = rewards;
}
