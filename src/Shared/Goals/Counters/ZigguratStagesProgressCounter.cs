using Platform.Goals;

namespace MORV.Shared;

/// <summary>Uses the ziggurat stages that the player's guild has completed this week as its progress.</summary>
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

    /// <summary>There are no events for what other members do, so the progress is read whenever the goals are updated.</summary>
    protected override int GetProgressForEventInternal(GoalInstance goal, GoalChangeEventData data) => 0;
}
