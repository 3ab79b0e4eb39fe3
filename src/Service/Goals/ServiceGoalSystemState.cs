using Platform.Goals;

namespace MORV.Service;

/// <summary>The goals during one call: it counts the call's events, and writes what becomes of each goal into the answer.</summary>
internal sealed class ServiceGoalSystemState : MORVGoalSystemState
{
    private readonly PlayerChanges m_changes;

    private ServiceGoalSystemState(PlayerChanges changes) : base(changes.Session, changes.Events)
    {
        m_changes = changes;
        OnGoalProgressAdvanced += (goal, amount) => Record(new GoalModification_AddProgress { GoalID = goal.ID, Amount = amount });
        OnGoalCollected += goal => Record(new GoalModification_Collect { GoalID = goal.ID });
    }

    /// <summary>Gives the session one that counts the events of these changes. A visit to a board adds its quests.</summary>
    public static PlayerChanges StartCounting(PlayerChanges changes)
    {
        changes.Session.GoalSystem.ClearExistingGoals();
        changes.Session.GoalSystem = new ServiceGoalSystemState(changes);
        return changes;
    }

    /// <summary>Gives the goal a fresh record, whatever it had reached before.</summary>
    public void Begin(MORVGoalInstance goal)
    {
        var register = new GoalModification_Register
        {
            GoalID = goal.ID,
            SaveData = new(goal.ID, goal.Type, goal.GetInitialProgress(this)),
        };
        register.ApplyModification(this);
        Record(register);
    }

    protected override IGoalSaveData? GetSaveData(GoalInstance goal, bool trackChanges)
    {
        if (trackChanges && base.GetSaveData(goal, trackChanges) is null)
            Begin((MORVGoalInstance)goal);
        return base.GetSaveData(goal, trackChanges);
    }

    private void Record(GoalModification mod) => ((m_changes.Answer.GoalMods ??= new()).GoalMods ??= new()).Add(mod);
}
