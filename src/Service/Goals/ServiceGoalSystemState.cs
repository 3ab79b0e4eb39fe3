using Platform.Goals;

namespace MORV.Service;

/// <summary>The player's goals during one call. They count the events of the call, and add their changes to the response.</summary>
internal sealed class ServiceGoalSystemState : MORVClientGoalSystemState
{
    private readonly PlayerChanges m_changes;

    private ServiceGoalSystemState(PlayerChanges changes) : base(changes.Session, changes.Events) => m_changes = changes;

    /// <summary>Makes all of the player's goals count the events of these changes. A visit to a board adds the board's quests.</summary>
    public static PlayerChanges StartCounting(PlayerChanges changes)
    {
        changes.Session.GoalSystem.ClearExistingGoals();
        changes.Session.GoalSystem = new ServiceGoalSystemState(changes);
        changes.Session.InitGoalSystem();
        return changes;
    }

    /// <summary>Gives the quest a fresh record, whatever it had reached before.</summary>
    public void Begin(BoardQuestGoalInstance quest) => m_changes.Apply(new GoalModification_Register
    {
        GoalID = quest.ID,
        SaveData = new GoalSaveDataV2(quest.ID, quest.Type, quest.GetInitialProgress(this)),
    });

    protected override IGoalSaveData? GetSaveData(GoalInstance goal, bool trackChanges)
    {
        if (trackChanges && goal is BoardQuestGoalInstance quest && base.GetSaveData(goal, trackChanges) is null)
            Begin(quest);
        return base.GetSaveData(goal, trackChanges);
    }

    protected override void GoalProgressAdvanced(GoalInstance goal, int amount) =>
        m_changes.Tell(new GoalModification_AddProgress { GoalID = goal.ID, Amount = amount });

    protected override void GoalCollected(GoalInstance goal) => m_changes.Tell(new GoalModification_Collect { GoalID = goal.ID });
}
