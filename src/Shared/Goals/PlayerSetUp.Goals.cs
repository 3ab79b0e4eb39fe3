namespace MORV.Shared;

public sealed partial class PlayerSetUp
{
    [Step]
    private void GiveGoals() => Answer.AutoCompletedGoalIDs = new GoalUpdater(Changes).Update();
}
