using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>Asks whether a round is over, and for what follows.</summary>
[Tagged]
public sealed class CheckForGoalsUpdateRequestMessage
{
    /// <summary>By the clock of the device, for goals that wait for a time of day.</summary>
    public double SecondsSinceDayStart { get; set; }

    /// <summary>What the game believes, in Unix seconds; null: it knows no times.</summary>
    public Dictionary<GoalType, double>? NextResetTimes { get; set; }

    public string? ActiveGuidingGoalID { get; set; }
}
