using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>Asks the service whether a round of goals is over, and for the resulting changes.</summary>
[Tagged]
public sealed class CheckForGoalsUpdateRequestMessage
{
    /// <summary>The local time of the player's device, for goals that require a time of day.</summary>
    public double SecondsSinceDayStart { get; set; }

    /// <summary>The reset times that the game knows, in Unix seconds, or null if it knows none.</summary>
    public Dictionary<GoalType, double>? NextResetTimes { get; set; }

    public string? ActiveGuidingGoalID { get; set; }
}
