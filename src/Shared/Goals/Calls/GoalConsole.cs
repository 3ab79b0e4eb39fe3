namespace MORV.Shared
{
    public sealed class SetPlaytimeRequestMessage
    {
        public int PlaytimeMins { get; set; }
    }

    /// <summary>Brings the end of every round closer by so much.</summary>
    public sealed class CSRAdvanceGoalTimeRequestMessage
    {
        public int Seconds { get; set; }
    }

    public class GoalSetProgressRequestMessage
    {
        public string? GoalID { get; set; }
        public int Progress { get; set; }
    }

    /// <summary>Sets the record of a goal, whether that counts at the moment or not.</summary>
    public sealed class CSRForceGoalProgressRequestMessage : GoalSetProgressRequestMessage;

    public sealed class CSRForceGoalProgressResponseMessage : PlayerDataResponseMessage
    {
        public GoalSaveDataV2? UpdatedGoal { get; set; }

        public override void Apply(GameSession session, AnsweredCall call)
        {
            if (UpdatedGoal is null)
                return;
            session.GoalSaveData.UpdateGoal(UpdatedGoal);
            session.UpdateGoals(new()); // it may have gone back, of which no counter tells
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
