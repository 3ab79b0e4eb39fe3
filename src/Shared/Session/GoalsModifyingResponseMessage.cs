namespace MORV.Shared;

/// <summary>A response that can change the player's goals.</summary>
public class GoalsModifyingResponseMessage : PlayerDataResponseMessage
{
    public GoalModifications? GoalMods { get; set; }

    public override void Apply(GameSession session, AnsweredCall call) => session.UpdateGoals(GoalMods);
}
