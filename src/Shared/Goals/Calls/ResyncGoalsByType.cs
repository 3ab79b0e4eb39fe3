namespace MORV.Shared;

/// <summary>Asks for all goals of a kind as they stand.</summary>
public sealed class ResyncGoalsByTypeRequestMessage
{
    public GoalSettings.GoalType GoalType { get; set; }
}

public sealed class ResyncGoalsByTypeResponseMessage : PlayerDataResponseMessage
{
    public List<GoalSaveDataV2> Goals { get; set; } = [];

    /// <summary>They take the place of those that the session has.</summary>
    public override void Apply(GameSession session, AnsweredCall call)
    {
        if (call.Request is not ResyncGoalsByTypeRequestMessage { GoalType: var type })
            return;

        var (state, container) = (session.GoalSystem, session.GoalSaveData);
        foreach (var goal in state.RegisteredGoals.OfType<MORVGoalInstance>().Where(goal => goal.Type == type).ToList())
            state.UnregisterGoal(goal);
        foreach (var record in container.GetGoalsByType(type).ExceptBy(Goals.Select(goal => goal.ID), record => record.ID))
            container.RemoveSaveDataByID(record.ID);
        Goals.ForEach(state.SaveNewGoalData);

        // A subgoal has come with its parent.
        foreach (var record in Goals.Where(record => state.FindFirstGoalForID(record.ID) is null))
            state.RegisterGoal(record);
    }
}
