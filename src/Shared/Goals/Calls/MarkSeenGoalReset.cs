namespace MORV.Shared;

/// <summary>Names a kind of goals: the player has seen that its round began, or the developer wants them done.</summary>
public sealed class GoalTypeRequestMessage
{
    public GoalSettings.GoalType GoalType { get; set; }
}
