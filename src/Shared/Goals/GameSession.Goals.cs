namespace MORV.Shared;

// Goals.
public sealed partial class GameSession
{
    /// <summary>An answer has changed goals.</summary>
    public event Action? OnGoalsRefreshed;

    public GoalSettings GoalSettings => Settings<GoalSettings>(GoalSettings.DefaultTID);

    public GoalSaveDataContainer GoalSaveData => Container<GoalSaveDataContainer>();

    /// <summary>It outlives every load of the player's data. The service puts in one that counts events.</summary>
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

    /// <summary>Has the goals of the player's records count, and no others. The quests of a board follow when it is laid out.</summary>
    public void InitGoalSystem()
    {
        GoalSystem.ClearExistingGoals();
        foreach (var record in GoalSaveData.Goals.ToList())
        {
            // A subgoal has come with its parent.
            if (MORVGoalInstance.GetTIDFromGoalID(record.ID) != tid.NULL && GoalSystem.FindFirstGoalForID(record.ID) is null)
                GoalSystem.RegisterGoal(record);
        }
    }
}
