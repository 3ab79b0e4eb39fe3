using MORV.Shared;

namespace Platform.Goals;

/// <summary>The registered goals, which count the player's progress.</summary>
/// <param name="eventDispatcher">
/// Provides the events that advance goals. It is null in the game, which receives the progress from the service.
/// </param>
public abstract class GoalSystemState(EventDispatcher? eventDispatcher)
{
    private readonly OrderedDictionary<GoalInstance, Action<EventData>> m_registeredGoals = [];

    [PublicAPI] public event Action<GoalInstance>? OnGoalRegistered;
    [PublicAPI] public event Action<GoalInstance>? OnGoalUnregistered;
    public event Action<GoalInstance>? OnGoalUpdated;
    public event Action<GoalInstance, int>? OnGoalProgressAdvanced;

    /// <summary>Raised once, when the goal's rewards become collectable.</summary>
    public event Action<GoalInstance>? OnGoalCompleted;

    public event Action<GoalInstance>? OnGoalCollected;

    /// <summary>In the order of registration.</summary>
    public IReadOnlyList<GoalInstance> RegisteredGoals => m_registeredGoals.Keys;

    /// <summary>Registers a goal together with its subgoals, which are announced first.</summary>
    /// <param name="trackChanges">Whether the goal may be new to the player, instead of loaded from their data.</param>
    public void RegisterGoal(GoalInstance goal, bool trackChanges)
    {
        void Count(EventData eventData) => UpdateGoalProgress(goal, goal.GetProgressForEvent(eventData));

        if (goal.EventType is null || !m_registeredGoals.TryAdd(goal, Count))
            return;

        eventDispatcher?.RegisterEvent(goal.EventType, m_registeredGoals[goal]);
        goal.InitSaveData(GetSaveData(goal, trackChanges));
        goal.OnGoalRegistered(this);
        OnGoalRegistered?.Invoke(goal);
        GoalRegistered(goal, trackChanges);
    }

    /// <summary>Registers the goal of a record. Does nothing if the goal no longer exists.</summary>
    public void RegisterGoal(IGoalSaveData saveData)
    {
        if (GetAssetForID(saveData.ID) is { } asset && CreateGoalFromSaveData(asset, saveData) is { } goal)
            RegisterGoal(goal, trackChanges: false);
    }

    /// <param name="trackChanges">Whether the player is finished with the goal, so that its record can be removed.</param>
    public void UnregisterGoal(GoalInstance? goal, bool trackChanges = false)
    {
        if (goal?.EventType is null || !m_registeredGoals.Remove(goal, out var count))
            return;

        eventDispatcher?.UnregisterEvent(goal.EventType, count);
        GoalUnregistered(goal, trackChanges);
        OnGoalUnregistered?.Invoke(goal);
        goal.OnGoalUnregistered(this);
    }

    public void UnregisterGoalsByAsset(IGoalAsset asset)
    {
        foreach (var goal in RegisteredGoals.Where(goal => goal.Asset == asset).ToList())
            UnregisterGoal(goal, trackChanges: true);
    }

    /// <summary>Removes all goals without raising events, because the player's data is about to be reloaded.</summary>
    public void ClearExistingGoals()
    {
        foreach (var (goal, count) in m_registeredGoals)
            eventDispatcher?.UnregisterEvent(goal.EventType!, count);
        m_registeredGoals.Clear();
    }

    public GoalInstance? FindParentGoal(GoalInstance child) => RegisteredGoals.FirstOrDefault(goal => goal.Subgoals.Contains(child));

    public GoalInstance? FindFirstGoalForID(string goalID) => RegisteredGoals.FirstOrDefault(goal => goal.ID == goalID);

    /// <param name="amount">If negative, the progress doesn't change, but the listeners are notified.</param>
    public void UpdateGoalProgress(GoalInstance goal, int amount)
    {
        if (amount == 0)
            return;

        if (amount > 0)
        {
            var wasCollectable = goal.RewardsCollectable;
            goal.Progress = int.CreateSaturating((long)goal.Progress + amount);
            eventDispatcher?.PostEvent(new GoalProgressEventData(goal));
            GoalProgressAdvanced(goal, amount);
            OnGoalProgressAdvanced?.Invoke(goal, amount);
            if (!wasCollectable && goal.RewardsCollectable)
            {
                eventDispatcher?.PostEvent(new GoalChangeEventData(goal, GoalChangeEvent.Completed));
                GoalCompleted(goal);
                OnGoalCompleted?.Invoke(goal);
            }
        }

        TriggerGoalUpdatedEvent(goal);
    }

    public void CollectRewards(GoalInstance goal, EventParticipant participant, PlayerChanges changes, string source)
    {
        goal.AwardRewards(participant, changes, source);
        MarkGoalCollected(goal);
    }

    public void MarkGoalCollected(GoalInstance goal)
    {
        goal.Collected = true;
        eventDispatcher?.PostEvent(new GoalChangeEventData(goal, GoalChangeEvent.Collected));
        GoalCollected(goal);
        TriggerGoalCollectedEvent(goal);
        TriggerGoalUpdatedEvent(goal);
    }

    public void TriggerGoalUpdatedEvent(GoalInstance? goal)
    {
        if (goal is not null)
            OnGoalUpdated?.Invoke(goal);
    }

    public void TriggerGoalCollectedEvent(GoalInstance? goal)
    {
        if (goal is not null)
            OnGoalCollected?.Invoke(goal);
    }

    /// <summary>For developers.</summary>
    /// <param name="subSystem">Logs why nothing has changed.</param>
    public void CSRSetGoalProgress(string goalID, int progress, LogSubSystem subSystem)
    {
        if (FindFirstGoalForID(goalID) is not { } goal)
            subSystem.Error($"Unable to find goal with tid: {goalID}.  Progress not set");
        else if (progress > goal.Progress)
            UpdateGoalProgress(goal, progress - goal.Progress);
        else
            subSystem.Error("Reducing a goal's progress using SetGoalProgress is not allowed.  Please use ResetGoal followed by SetGoal");
    }

    /// <inheritdoc cref="CSRSetGoalProgress"/>
    public void CSRSetGoalCollected(string goalID, LogSubSystem subSystem)
    {
        if (FindFirstGoalForID(goalID) is { } goal)
            MarkGoalCollected(goal);
        else
            subSystem.Error($"Unable to find goal with tid: {goalID}.  Collection state not set");
    }

    /// <summary>Resets the goal and its subgoals to their initial progress.</summary>
    public void ResetGoal(string goalID, LogSubSystem? subSystem = null)
    {
        if (FindFirstGoalForID(goalID) is not { } goal)
        {
            subSystem?.Error($"Unable to find goal with tid: {goalID}.  goal not reset");
            return;
        }
        goal.ResetProgress(this);
        GoalReset(goal);
    }

    public abstract IGoalAsset? GetAssetForID(string goalID);

    protected abstract GoalInstance? CreateGoalFromSaveData(IGoalAsset asset, IGoalSaveData saveData);

    /// <summary>Returns the record that holds the progress of a goal that is being registered.</summary>
    protected abstract IGoalSaveData? GetSaveData(GoalInstance goal, bool trackChanges);

    protected abstract void GoalCompleted(GoalInstance goal);

    protected abstract void GoalCollected(GoalInstance goal);

    protected virtual void GoalRegistered(GoalInstance goal, bool trackChanges)
    {
    }

    protected virtual void GoalUnregistered(GoalInstance goal, bool trackChanges)
    {
    }

    protected virtual void GoalProgressAdvanced(GoalInstance goal, int amount)
    {
    }

    protected virtual void GoalReset(GoalInstance goal)
    {
    }
}
