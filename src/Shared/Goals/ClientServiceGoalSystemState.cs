using MORV.Shared;
using Platform.Goals;

namespace Platform.GoalsService;

/// <summary>Goals that are changed by applying modifications.</summary>
public abstract class ClientServiceGoalSystemState(EventDispatcher? eventDispatcher) : GoalSystemState(eventDispatcher)
{
    /// <summary>Stores the record that came with a registration.</summary>
    public abstract void SaveNewGoalData(IGoalSaveData saveData);

    public void ApplyRegisterMod(string goalID, IGoalSaveData? saveData)
    {
        if (goalID.Length == 0 || saveData is null)
            return;
        SaveNewGoalData(saveData);
        // A board's quest may already be registered, waiting for its record.
        if (FindFirstGoalForID(goalID) is { } waiting)
            waiting.InitSaveData(GetSaveData(waiting, trackChanges: false));
        else
            RegisterGoal(saveData);
    }

    public void ApplyUnregisterMod(string goalID)
    {
        if (GetAssetForID(goalID) is { } asset)
            UnregisterGoalsByAsset(asset);
    }

    public void ApplyAddProgressMod(string goalID, int amount)
    {
        if (amount > 0 && FindFirstGoalForID(goalID) is { } goal)
            UpdateGoalProgress(goal, amount);
    }

    public void ApplyCollectMod(string goalID)
    {
        if (FindFirstGoalForID(goalID) is { } goal)
            MarkGoalCollected(goal);
    }

    public void ApplyResetMod(string goalID) => ResetGoal(goalID);

    protected override void GoalCompleted(GoalInstance goal)
    {
    }

    protected override void GoalCollected(GoalInstance goal)
    {
    }
}
