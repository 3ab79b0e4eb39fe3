namespace MORV.Client;

/// <summary>What a battle's summary says below its heading, for game modes in which there is more to say than won or lost.</summary>
public sealed record BattleVerdict(LocalizationText Text, MadlibBlock? Words = null)
{
    /// <summary>Whether the player has reached their goal although they lost the fight. Then they get no advice.</summary>
    public bool IsGoalReached { get; init; }
}
