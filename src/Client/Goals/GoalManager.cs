
namespace Platform.Goals;

/// <summary>Gives screens access to the player's goals and their events.</summary>
public abstract class GoalManager : MonoSingleton<GoalManager>
{
    private GoalSystemState? m_goalState;

    /// <summary>Whether neither this manager nor the storage is shutting down.</summary>
    [PublicAPI] public static bool IsReady => !ShuttingDown && !PersistClient.ShuttingDown;

    public GoalSystemState? GoalState => m_goalState;

    public IReadOnlyList<GoalInstance> RegisteredGoals => m_goalState?.RegisteredGoals ?? [];

    [PublicAPI]
    public void RegisterGoal(GoalInstance goal) => m_goalState?.RegisterGoal(goal, trackChanges: true);

    [PublicAPI]
    public void UnregisterGoal(GoalInstance goal) => m_goalState?.UnregisterGoal(goal, trackChanges: true);

    [PublicAPI]
    public void UnregisterGoalsByAsset(IGoalAsset asset) => m_goalState?.UnregisterGoalsByAsset(asset);

    public GoalInstance? FindParentGoal(GoalInstance child) => m_goalState?.FindParentGoal(child);

    public GoalInstance? FindFirstGoalForID(string goalID) => m_goalState?.FindFirstGoalForID(goalID);

    public void RegisterGoalUpdatedEvent(Action<GoalInstance>? handler) => m_goalState?.OnGoalUpdated += handler;

    [PublicAPI]
    public void UnregisterGoalUpdatedEvent(Action<GoalInstance>? handler) => m_goalState?.OnGoalUpdated -= handler;

    public void RegisterGoalProgressAdvancedEvent(Action<GoalInstance, int>? handler) => m_goalState?.OnGoalProgressAdvanced += handler;

    [PublicAPI]
    public void UnregisterGoalProgressAdvancedEvent(Action<GoalInstance, int>? handler) => m_goalState?.OnGoalProgressAdvanced -= handler;

    public void RegisterGoalCompletedEvent(Action<GoalInstance>? handler) => m_goalState?.OnGoalCompleted += handler;

    [PublicAPI]
    public void UnregisterGoalCompletedEvent(Action<GoalInstance>? handler) => m_goalState?.OnGoalCompleted -= handler;

    public void RegisterGoalCollectedEvent(Action<GoalInstance>? handler) => m_goalState?.OnGoalCollected += handler;

    [PublicAPI]
    public void UnregisterGoalCollectedEvent(Action<GoalInstance>? handler) => m_goalState?.OnGoalCollected -= handler;

    public abstract void CSRSetGoalProgress(string goalID, int progress);

    public abstract void CSRSetGoalCollected(string goalID);

    public abstract void CSRResetGoal(string goalID);

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        m_goalState = CreateGoalState();
    }

    protected override void OnDestroyed()
    {
        m_goalState = null;
        base.OnDestroyed();
    }

    protected abstract GoalSystemState CreateGoalState();
}
