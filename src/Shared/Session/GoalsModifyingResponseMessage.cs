namespace MORV.Shared;

/// <summary>An answer that may change the player's goals.</summary>
public class GoalsModifyingResponseMessage : PlayerDataResponseMessage
{
    public GoalModifications? GoalMods { get; set; }

    public override void Apply(GameSession session, AnsweredCall call) => session.UpdateGoals(GoalMods);
}
