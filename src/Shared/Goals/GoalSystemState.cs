using MORV.Shared;

namespace Platform.Goals;

/// <summary>The goals that count at the moment, and what happens to them.</summary>
/// <param name="eventDispatcher">Brings the events that advance goals. The game has none: it is told by the service.</param>
public abstract class GoalSystemState(EventDispatcher? eventDispatcher)
{
    private readonly OrderedDictionary<GoalInstance, Action<EventData>> m_registeredGoals = [];

    public event Action<GoalInstance>? OnGoalRegistered;
    public event Action<GoalInstance>? OnGoalUnregistered;
    public event Action<GoalInstance>? OnGoalUpdated;
    public event Action<GoalInstance, int>? OnGoalProgressAdvanced;

    /// <summary>Once, when it becomes collectable.</summary>
    public event Action<GoalInstance>? OnGoalCompleted;

    public event Action<GoalInstance>? OnGoalCollected;

    /// <summary>In the order of registration.</summary>
    public IReadOnlyList<GoalInstance> RegisteredGoals => m_registeredGoals.Keys;

    /// <param name="trackChanges">The goal may be new to the player, not just loaded.</param>
    public void RegisterGoal(GoalInstance goal, bool trackChanges)
    {
        void Count(EventData eventData) => UpdateGoalProgress(goal, goal.GetProgressForEvent(eventData));

        if (goal.EventType is null || !m_registeredGoals.TryAdd(goal, Count))
            return;

        eventDispatcher?.RegisterEvent(goal.EventType, m_registeredGoals[goal]);
        goal.InitSaveData(GetSaveData(goal, trackChanges));
        OnGoalRegistered?.Invoke(goal);
    }

    /// <summary>Its record stays.</summary>
    public void UnregisterGoal(GoalInstance? goal)
    {
        if (goal?.EventType is null || !m_registeredGoals.Remove(goal, out var count))
            return;

        eventDispatcher?.UnregisterEvent(goal.EventType, count);
        OnGoalUnregistered?.Invoke(goal);
    }

    public void ClearExistingGoals() => RegisteredGoals.ToList().ForEach(UnregisterGoal);

    public GoalInstance? FindFirstGoalForID(string goalID) => RegisteredGoals.FirstOrDefault(goal => goal.ID == goalID);

    /// <param name="amount">A negative one only tells the listeners to look again.</param>
    public void UpdateGoalProgress(GoalInstance goal, int amount)
    {
        if (amount == 0)
            return;

        if (amount > 0)
        {
            bool wasCollectable = goal.RewardsCollectable;
            goal.Progress += amount;
            OnGoalProgressAdvanced?.Invoke(goal, amount);
            if (!wasCollectable && goal.RewardsCollectable)
                OnGoalCompleted?.Invoke(goal);
        }

        OnGoalUpdated?.Invoke(goal);
    }

    public void CollectRewards(GoalInstance goal, EventParticipant participant, PlayerChanges changes, string source)
    {
        goal.Asset.AwardRewards(participant, changes, source);
        MarkGoalCollected(goal);
    }

    public void MarkGoalCollected(GoalInstance goal)
    {
        goal.Collected = true;
        OnGoalCollected?.Invoke(goal);
        OnGoalUpdated?.Invoke(goal);
    }

    /// <summary>The record in which a goal that is being registered keeps its progress.</summary>
    protected abstract IGoalSaveData? GetSaveData(GoalInstance goal, bool trackChanges);
}
