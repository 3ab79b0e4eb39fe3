namespace MORV.Client;

/// <summary>The large heading of a battle's summary.</summary>
public enum BattleHeading { Victory, Defeat, NotYetWon, WellStruck }

/// <summary>The result of a battle, for game modes in which there is more to say than won or lost.</summary>
public sealed record BattleVerdict(BattleHeading Heading, LocalizationText Text, MadlibBlock? Words = null)
{
    /// <summary>Whether the player has reached their goal although they lost the fight. Then they get no advice.</summary>
    public bool IsGoalReached { get; init; }
}
