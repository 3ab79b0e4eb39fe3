using Platform.Goals;

namespace MORV.Shared;

/// <summary>Has as its progress the stages of the ziggurat that the player's guild has completed this week.</summary>
public sealed class ZigguratStagesProgressCounter : ProgressCounterT<GoalChangeEventData>
{
    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState)
    {
        if ((goalState as MORVClientGoalSystemState)?.Session is not { } session
            || session.Identity is not { PrivateGuildData: { } guild, ZigguratActivityData: { } ziggurat })
            return 0;
        var weekStart = (guild.NextActivityPointReset - session.GuildSettings.m_activityPointResetSchedule.StartInterval).ToUnixSeconds();
        long[] completed = [ziggurat.Stage1CompletedTime, ziggurat.Stage2CompletedTime, ziggurat.Stage3CompletedTime];
        return completed.Count(time => time >= weekStart);
    }

    /// <summary>No event tells of what the others do: the goals' next update does.</summary>
    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) => 0;
}
