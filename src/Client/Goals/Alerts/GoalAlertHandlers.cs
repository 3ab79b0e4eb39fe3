using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>The alert for a single goal that can be collected. Its data is the goal's id.</summary>
public sealed class CanCompleteGoalAlertHandler : MappedAlertHandlerT<string>
{
    public override string AlertName => "CanCompleteSpecificGoal";

    private static MORVGoalManager Goals => MORVGoalManager.Instance;

    public override void Initialize()
    {
        Goals.RegisterGoalCollectedEvent(UpdateState);
        Goals.RegisterGoalCompletedEvent(UpdateState);
        Goals.RegisterGoalUpdatedEvent(UpdateState);

        // Some goals are already complete when they are loaded, such as those of a guild that worked for them before the player joined.
        Session.OnGoalsRefreshed += Reset;
        Reset();
    }

    public override void Reset()
    {
        foreach (var goal in Goals.RegisteredGoals)
            UpdateState(goal);
    }

    public override void MarkViewed(string? key)
    {
    }

    private void UpdateState(GoalInstance goal) => SetAlertActive(goal.ID, goal is { IsCompleted: true, Collected: false });
}

/// <summary>The alert for a kind of goal, active while any such goal can be collected. Viewing it doesn't clear it.</summary>
public abstract class GoalTypeCanCompleteAlertHandler : BasicAlertHandler
{
    public abstract GoalType GoalType { get; }

    private static MORVGoalManager Goals => MORVGoalManager.Instance;

    public override void Initialize()
    {
        Goals.RegisterGoalCollectedEvent(OnGoalEvent);
        Goals.RegisterGoalCompletedEvent(OnGoalEvent);
        Goals.RegisterGoalUpdatedEvent(OnGoalEvent);

        // A refresh may remove the goals of a round that is over, or add a guiding goal that was completed long ago.
        Session.OnGoalsRefreshed += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public override void MarkViewed(object? optionalData)
    {
    }

    /// <summary>Ignores a goal that only pays through its subgoals, because it is never collected itself.</summary>
    public void UpdateState() => SetAlertActive(null, Goals.GetGoalsByType(GoalType).Exists(goal =>
        goal.RewardsCollectable && goal.GetActiveGoal() == goal && goal.IsAvailable(Session)));

    public void OnGoalEvent(GoalInstance goal)
    {
        if ((goal as MORVGoalInstance)?.Type == GoalType)
            UpdateState();
    }
}

public sealed class CanCompleteDailyGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteDailyGoal";
    public override GoalType GoalType => GoalType.Daily;
}

public sealed class CanCompleteAchievementsGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteAchievementsGoal";
    public override GoalType GoalType => GoalType.Achievements;
}

public sealed class CanCompleteWeeklyGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteWeeklyGoal";
    public override GoalType GoalType => GoalType.Weekly;
}

public sealed class CanCompleteMonthlyGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteMonthlyGoal";
    public override GoalType GoalType => GoalType.Monthly;
}

public sealed class CanCompleteLifetimeGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteLifetimeGoal";
    public override GoalType GoalType => GoalType.Lifetime;
}

public sealed class CanCompletePlaytimeGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompletePlaytimeGoal";
    public override GoalType GoalType => GoalType.Playtime;
}

public sealed class CanCompleteGuidingGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteGuidingGoal";
    public override GoalType GoalType => GoalType.Guiding;
}

public sealed class CanCompleteGuildGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteGuildGoal";
    public override GoalType GoalType => GoalType.Guild;
}

/// <summary>The alert for new daily goals that the player hasn't looked at yet.</summary>
public sealed class DailyGoalsResetAlertHandler : BasicAlertHandler
{
    public override string AlertName => "DailyGoalsReset";

    public override void Initialize()
    {
        MORVGoalManager.Instance.GoalState?.OnSeenGoalResetsUpdated += UpdateState;
        Reset();
    }

    public override void Reset() => UpdateState(Session.GoalSaveData.SeenGoalResets);

    public override void MarkViewed(object? optionalData) => MORVGoalManager.Instance.MarkSeenGoalReset(GoalType.Daily);

    private void UpdateState(IReadOnlyList<GoalType> seen) => SetAlertActive(null, !seen.Contains(GoalType.Daily));
}
