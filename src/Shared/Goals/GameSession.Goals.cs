namespace MORV.Shared;

// Goals.
public sealed partial class GameSession
{
    public GoalSaveDataContainer GoalSaveData => Container<GoalSaveDataContainer>();

    /// <summary>The service puts in one that counts events.</summary>
    public MORVGoalSystemState GoalSystem
    {
        get => field ??= new MORVGoalSystemState(this);
        set;
    }

    public void UpdateGoals(GoalModifications? mods) => mods?.GoalMods?.Apply(GoalSystem);
}
