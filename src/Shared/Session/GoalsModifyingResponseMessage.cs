namespace MORV.Shared;

/// <summary>An answer that may change the player's goals.</summary>
public class GoalsModifyingResponseMessage : PlayerDataResponseMessage
{
    public GoalModifications? GoalMods { get; set; }
}
