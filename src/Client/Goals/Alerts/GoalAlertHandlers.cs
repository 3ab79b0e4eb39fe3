using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>One goal can be collected. The data is its id.</summary>
public sealed class CanCompleteGoalAlertHandler : MappedAlertHandlerT<string>
{
    public override string AlertName => "CanCompleteSpecificGoal";

    private static MORVGoalManager Goals => MORVGoalManager.Instance;

    public override void Initialize()
    {
        Goals.RegisterGoalCollectedEvent(UpdateState);
        Goals.RegisterGoalCompletedEvent(UpdateState);
        Goals.RegisterGoalUpdatedEvent(UpdateState);

        // Some are done when they come, as those of a guild that has worked for them before the player joined.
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

/// <summary>Some goal of a kind can be collected. The badge stays until that is done.</summary>
public abstract class GoalTypeCanCompleteAlertHandler : BasicAlertHandler
{
    public abstract GoalType GoalType { get; }

    private static MORVGoalManager Goals => MORVGoalManager.Instance;

    public override void Initialize()
    {
        Goals.RegisterGoalCollectedEvent(OnGoalEvent);
        Goals.RegisterGoalCompletedEvent(OnGoalEvent);
        Goals.RegisterGoalUpdatedEvent(OnGoalEvent);

        // A round that is over takes its goals with it, and the next guiding goal may have been done long ago.
        Session.OnGoalsRefreshed += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public override void MarkViewed(object? optionalData)
    {
    }

    /// <summary>A goal that pays only by its subgoals is never collected itself.</summary>
    public void UpdateState() => SetAlertActive(null, Goals.GetGoalsByType(GoalType).Exists(goal =>
        goal.RewardsCollectable && goal.GetActiveGoal() == goal && goal.IsAvailable(Session)));

    private void OnGoalEvent(GoalInstance goal)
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

/// <summary>On the map lies a reward for stars.</summary>
public sealed class CanCompleteJourneyGoalAlertHandler : GoalTypeCanCompleteAlertHandler
{
    public override string AlertName => "CanCompleteJourneyGoal";
    public override GoalType GoalType => GoalType.Journey;
}

/// <summary>New daily goals have come, and the player hasn't looked.</summary>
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
