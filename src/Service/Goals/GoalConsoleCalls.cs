using Platform.GoalsService;
using static MORV.Shared.GoalSettings;

namespace MORV.Service;

/// <summary>Lets developers complete or reset any goal.</summary>
[Api(GOALS_API, Developer = true)]
internal sealed class GoalConsoleCalls(Call call)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GoalConsoleCalls));

    private PlayerChanges Changes => call.Changes;
    private MORVClientGoalSystemState Goals => Changes.Session.GoalSystem;

    public MORVGoalUpdateResponseMessage CSRSetGoalProgress(CSRSetGoalProgressRequestMessage asked)
    {
        Goals.CSRSetGoalProgress(GoalHelpers.Require(call, asked.GoalID).ID, asked.Progress, sm_log);
        return new();
    }

    public MORVGoalUpdateResponseMessage CSRSetGoalCollected(GoalUpdateRequestMessage asked)
    {
        Goals.CSRSetGoalCollected(GoalHelpers.Require(call, asked.GoalID).ID, sm_log);
        new GoalUpdater(Changes).UpdateGuiding();
        return new();
    }

    public MORVGoalUpdateResponseMessage CSRResetGoal(GoalUpdateRequestMessage asked)
    {
        Changes.Apply(new GoalModification_Reset { GoalID = GoalHelpers.Require(call, asked.GoalID).ID });
        new GoalUpdater(Changes).UpdateGuiding();
        return new();
    }

    /// <summary>Brings the next rounds closer, without changing the service's clock.</summary>
    public InventoryModifyingResponseMessage CSRAdvanceTimeToGoalReset(CSRAdvanceGoalTimeRequestMessage asked)
    {
        var container = call.Session.GoalSaveData;
        foreach (var type in container.NextResetTimes.Keys.ToList())
            Changes.SetGoalTimer(type, container.GetNextResetTime(type).AddSeconds(-Math.Max(asked.Seconds, 0)));
        new GoalUpdater(Changes).Update();
        return new();
    }

    public InventoryModifyingResponseMessage CSRResetDailyGoals() => BeginRound(GoalType.Daily);

    public InventoryModifyingResponseMessage CSRResetPlaytimeGoals() => BeginRound(GoalType.Playtime);

    public InventoryModifyingResponseMessage CSRResetGuidingGoals() => BeginRound(GoalType.Guiding);

    public InventoryModifyingResponseMessage CSRCompleteGoalsOfType(GoalTypeRequestMessage asked) => Complete(asked.GoalType);

    public InventoryModifyingResponseMessage CSRCompleteAllGuidingGoals() => Complete(GoalType.Guiding);

    public InventoryModifyingResponseMessage CSRSetPlaytime(SetPlaytimeRequestMessage asked)
    {
        GoalHelpers.SetPlaytime(Changes, (int)Math.Clamp((long)asked.PlaytimeMins * TimeHelpers.SECONDS_PER_MINUTE, 0, int.MaxValue));
        return new();
    }

    public CSRForceGoalProgressResponseMessage CSRForceGoalProgress(CSRForceGoalProgressRequestMessage asked)
    {
        var record = call.Session.GoalSaveData.GetGoalSaveDataByID(asked.GoalID ?? "")
            ?? throw new Refusal(PlayerDataResponseStatus.InvalidGoal);
        record.Progress = Math.Max(asked.Progress, 0);
        return new() { UpdatedGoal = record };
    }

    private InventoryModifyingResponseMessage BeginRound(GoalType goalType)
    {
        new GoalUpdater(Changes).BeginRound(goalType);
        return new();
    }

    private InventoryModifyingResponseMessage Complete(GoalType goalType)
    {
        foreach (var goal in new GoalUpdater(Changes).RegisteredGoals(goalType))
            Goals.UpdateGoalProgress(goal, Math.Max(goal.Target - goal.Progress, 0));
        return new();
    }
}
