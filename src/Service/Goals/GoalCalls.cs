using Platform.GoalsService;
using static MORV.Shared.GoalServiceErrorCode;

namespace MORV.Service;

/// <summary>Grants the rewards of goals, and starts new rounds of them.</summary>
[Api(GOALS_API)]
internal sealed class GoalCalls(Call call)
{
    private GameSession Session => call.Session;

    public MORVGoalUpdateResponseMessage CollectRewards(GoalUpdateRequestMessage asked)
    {
        var changes = call.Changes;
        var goal = GoalHelpers.Require(call, asked.GoalID);
        Refusal.Unless(!goal.Collected, AlreadyCollected);
        Refusal.Unless(goal.IsCompleted && goal.IsAvailable(Session), GoalNotCollectable);
        Session.GoalSystem.CollectRewards(goal, new EventParticipant(Session), changes, AccountingHelpers.COLLECT_GOAL_REWARD);
        new GoalUpdater(changes).UpdateGuiding();
        return new();
    }

    public InventoryModifyingResponseMessage CheckForGoalsUpdate(CheckForGoalsUpdateRequestMessage asked)
    {
        GoalHelpers.Update(call, asked);
        return new();
    }

    public InventoryModifyingResponseMessage MarkSeenGoalReset(GoalTypeRequestMessage asked)
    {
        Refusal.Unless(Enum.IsDefined(asked.GoalType), PlayerDataResponseStatus.InvalidRequest);
        if (!Session.GoalSaveData.IsGoalResetSeen(asked.GoalType))
            call.Changes.SetGoalResetSeen(asked.GoalType, true);
        return new();
    }

    public ResyncGoalsByTypeResponseMessage ResyncGoalsByType(ResyncGoalsByTypeRequestMessage asked) =>
        new() { Goals = Session.GoalSaveData.GetGoalsByType(asked.GoalType) };
}

/// <summary>The updates of goals that the game requests regularly.</summary>
[Polls]
internal sealed class GoalPolls(Call call)
{
    public GoalsModifyingResponseMessage PollForGoalsUpdate(CheckForGoalsUpdateRequestMessage asked)
    {
        GoalHelpers.Update(call, asked);
        return new();
    }

    public GoalsModifyingResponseMessage PollForUpdateGoalsPlaytime(PlaytimeAdjustmentRequestMessage asked)
    {
        var played = PlaytimeReport.Accept(call, asked.PlaytimeAdjustment);
        var changes = call.Changes;
        // If the round is over, the count starts again at 0, and the reported playtime belongs to the new round.
        new GoalUpdater(changes).Update();
        if (played > 0)
            GoalHelpers.SetPlaytime(changes, int.CreateSaturating((long)call.Session.GoalSaveData.PlaytimeSecs + played));
        GoalHelpers.PostTimeOfDay(changes, asked.SecondsSinceDayStart);
        return new();
    }
}

internal static class GoalHelpers
{
    /// <summary>Finds a goal. The quests of a board aren't included, because the board itself grants their rewards.</summary>
    public static MORVGoalInstance Require(Call call, string? goalID) =>
        call.Changes.Session.GoalSystem.FindFirstGoalForID(goalID ?? "") is MORVGoalInstance { Template: not null } goal
            ? goal
            : throw new Refusal(InvalidGoal);

    /// <summary>Starts rounds that are due, and corrects what the game wrongly assumes.</summary>
    public static void Update(Call call, CheckForGoalsUpdateRequestMessage asked)
    {
        var changes = call.Changes;
        var container = call.Session.GoalSaveData;
        new GoalUpdater(changes).Update();
        foreach (var (type, believed) in asked.NextResetTimes ?? [])
        {
            if (container.NextResetTimes.TryGetValue(type, out var next) && next != believed)
                changes.SetGoalTimer(type, container.GetNextResetTime(type));
        }
        if (asked.ActiveGuidingGoalID is not null && asked.ActiveGuidingGoalID != container.ActiveGuidingGoalID)
            changes.SetActiveGuidingGoal(container.ActiveGuidingGoalID);
        PostTimeOfDay(changes, asked.SecondsSinceDayStart);
    }

    public static void SetPlaytime(PlayerChanges changes, int seconds)
    {
        changes.Apply(new GoalModification_Playtime { Playtime = seconds });
        changes.Events.PostEvent(new PlaytimeEventData(seconds));
    }

    public static void PostTimeOfDay(PlayerChanges changes, double secondsSinceDayStart)
    {
        if (secondsSinceDayStart is >= 0 and < TimeHelpers.SECONDS_PER_DAY)
            changes.Events.PostEvent(new TimeOfDayEventData(secondsSinceDayStart));
    }
}
