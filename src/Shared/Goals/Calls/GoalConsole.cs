namespace MORV.Shared
{
    public sealed class SetPlaytimeRequestMessage
    {
        public int PlaytimeMins { get; set; }
    }

    /// <summary>Brings the end of every round forward by a number of seconds.</summary>
    public sealed class CSRAdvanceGoalTimeRequestMessage
    {
        public int Seconds { get; set; }
    }

    public class GoalSetProgressRequestMessage
    {
        public string? GoalID { get; set; }
        public int Progress { get; set; }
    }

    /// <summary>Sets the record of a goal, even if the goal isn't registered at the moment.</summary>
    public sealed class CSRForceGoalProgressRequestMessage : GoalSetProgressRequestMessage;

    public sealed class CSRForceGoalProgressResponseMessage : PlayerDataResponseMessage
    {
        public GoalSaveDataV2? UpdatedGoal { get; set; }

        public override void Apply(GameSession session, AnsweredCall call)
        {
            if (UpdatedGoal is null)
                return;
            session.GoalSaveData.UpdateGoal(UpdatedGoal);
            session.UpdateGoals(new()); // the progress may have decreased, which no counter reports
        }
    }
}

namespace Platform.GoalsService
{
    public sealed class CSRSetGoalProgressRequestMessage : GoalUpdateRequestMessage
    {
        public int Progress { get; set; }
    }
}
