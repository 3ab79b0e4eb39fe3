using Platform.Goals;

namespace MORV.Shared;

/// <summary>Has as its progress what all members of the player's guild have done this week.</summary>
public sealed class GuildChoresProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        (goalState as MORVClientGoalSystemState)?.Session.Identity.PrivateGuildData?.m_guildPointInfos.Sum(info => info.Amount) ?? 0;

    /// <summary>No event tells of the others' chores: the goals' next update does.</summary>
    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) => 0;
}
