using Platform.Goals;

namespace MORV.Shared;

/// <summary>The goals of a session, with their records in its container. As it is, it only follows what the service tells it.</summary>
public class MORVGoalSystemState(GameSession session, EventDispatcher? eventDispatcher = null) : GoalSystemState(eventDispatcher)
{
    public void SaveNewGoalData(GoalSaveDataV2 record) => session.GoalSaveData.UpdateGoal(record);

    protected override IGoalSaveData? GetSaveData(GoalInstance goal, bool trackChanges) =>
        session.GoalSaveData.GetGoalSaveDataByID(goal.ID);
}
