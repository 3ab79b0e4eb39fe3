using Platform.Goals;

namespace MORV.Shared;

/// <summary>Uses the activity points that all members of the player's guild have earned this week as its progress.</summary>
public sealed class GuildChoresProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        (goalState as MORVClientGoalSystemState)?.Session.Identity.PrivateGuildData?.m_guildPointInfos.Sum(info => info.Amount) ?? 0;

    /// <summary>There are no events for the points of other members, so the progress is read whenever the goals are updated.</summary>
    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) => 0;
}
