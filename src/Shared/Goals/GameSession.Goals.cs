namespace MORV.Shared;

public sealed partial class GameSession
{
    /// <summary>Raised when a response has changed goals.</summary>
    public event Action? OnGoalsRefreshed;

    public GoalSettings GoalSettings => Settings<GoalSettings>(GoalSettings.DefaultTID);

    public GoalSaveDataContainer GoalSaveData => Container<GoalSaveDataContainer>();

    /// <summary>Kept when the player's data is reloaded. The service replaces it with one that counts events.</summary>
    public MORVClientGoalSystemState GoalSystem
    {
        get => field ??= new MORVClientGoalSystemState(this);
        set;
    }

    public void UpdateGoals(GoalModifications? mods)
    {
        if (mods is null)
            return;
        GoalSystem.UpdateGoals(mods);
        Raise(OnGoalsRefreshed);
    }

    /// <summary>Registers the goals that the player has records of, and no others. A board's quests are registered when it is set up.</summary>
    public void InitGoalSystem()
    {
        GoalSystem.ClearExistingGoals();
        foreach (var record in GoalSaveData.Goals.ToList())
        {
            // Subgoals have already been registered with their parents.
            if (MORVGoalInstance.GetTIDFromGoalID(record.ID) != tid.NULL && GoalSystem.FindFirstGoalForID(record.ID) is null)
                GoalSystem.RegisterGoal(record);
        }
    }
}
