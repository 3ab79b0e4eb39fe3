namespace MORV.Shared;

/// <summary>Names a goal type, either because the player has seen its new round, or because the developer wants its goals completed.</summary>
public sealed class GoalTypeRequestMessage
{
    public GoalSettings.GoalType GoalType { get; set; }
}
