using Platform.Goals;

namespace MORV.Shared;

/// <summary>Uses the player level as its progress. Levels are zero-based, so players see one more.</summary>
public sealed class PlayerLevelProgressCounter : ProgressCounterT<PlayerEventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        (goalState as MORVClientGoalSystemState)?.Session.UserSaveData.PlayerProgression.Level ?? 0;

    public override int GetDisplayProgress(GoalInstance goal) => base.GetDisplayProgress(goal) + 1;

    public override int GetDisplayTarget(GoalInstance goal) => goal.Target + 1;

    protected override int GetProgressForEventInternal(GoalInstance goal, PlayerEventData data) => data.Level - goal.Progress;
}

/// <summary>Posted when the player reaches a level.</summary>
public sealed class PlayerEventData(int level) : EventData
{
    public int Level { get; } = level;
}
