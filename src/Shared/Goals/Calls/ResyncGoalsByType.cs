namespace MORV.Shared;

/// <summary>Requests the current state of all goals of a type.</summary>
public sealed class ResyncGoalsByTypeRequestMessage
{
    public GoalSettings.GoalType GoalType { get; set; }
}

public sealed class ResyncGoalsByTypeResponseMessage : PlayerDataResponseMessage
{
    public List<GoalSaveDataV2> Goals { get; set; } = [];

    /// <summary>Replaces the session's goals of this type.</summary>
    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (call.Request is not ResyncGoalsByTypeRequestMessage { GoalType: var type })
            return;

        var state = session.GoalSystem;
        var container = session.GoalSaveData;
        foreach (var goal in state.RegisteredGoals.OfType<MORVGoalInstance>().Where(goal => goal.Type == type).ToList())
            state.UnregisterGoal(goal);
        foreach (var record in container.GetGoalsByType(type).ExceptBy(Goals.Select(goal => goal.ID), record => record.ID))
            container.RemoveSaveDataByID(record.ID);
        Goals.ForEach(state.SaveNewGoalData);

        // Subgoals have already been registered with their parents.
        foreach (var record in Goals.Where(record => state.FindFirstGoalForID(record.ID) is null))
            state.RegisterGoal(record);
    }
}
