using Platform.Goals;

namespace MORV.Shared;

/// <summary>Has the player's own level as its progress. Levels count from 0, and players read one more.</summary>
public sealed class PlayerLevelProgressCounter : ProgressCounterT<PlayerEventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        (goalState as MORVClientGoalSystemState)?.Session.UserSaveData.PlayerProgression.Level ?? 0;

    public override int GetDisplayProgress(GoalInstance goal) => base.GetDisplayProgress(goal) + 1;

    public override int GetDisplayTarget(GoalInstance goal) => goal.Target + 1;

    protected override int GetProgressForEventInternal(GoalInstance goal, PlayerEventData data) => data.Level - goal.Progress;
}

/// <summary>The player has reached a level.</summary>
public sealed class PlayerEventData(int level) : EventData
{
    public int Level { get; } = level;
}
