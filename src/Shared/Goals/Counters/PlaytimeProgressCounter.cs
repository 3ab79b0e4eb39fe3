using Platform.Goals;

namespace MORV.Shared;

/// <summary>Uses the player's playtime as its progress. It is shown in minutes.</summary>
public sealed class PlaytimeProgressCounter : ProgressCounterT<PlaytimeEventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        (goalState as MORVClientGoalSystemState)?.Session.GoalSaveData.PlaytimeSecs ?? 0;

    public override int GetDisplayProgress(GoalInstance goal) => goal.Progress / TimeHelpers.SECONDS_PER_MINUTE;

    public override int GetDisplayTarget(GoalInstance goal) => goal.Target / TimeHelpers.SECONDS_PER_MINUTE;

    protected override int GetProgressForEventInternal(GoalInstance goal, PlaytimeEventData data) => data.PlaytimeSecs - goal.Progress;
}

public sealed class PlaytimeEventData(int playtimeSecs) : EventData
{
    public int PlaytimeSecs { get; } = playtimeSecs;
}
