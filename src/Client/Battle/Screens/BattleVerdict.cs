namespace MORV.Client;

/// <summary>What stands in large letters above the summary of a battle.</summary>
public enum BattleHeading { Victory, Defeat, NotYetWon, WellStruck }

/// <summary>How a battle ended, where its game mode has more to say than won or lost.</summary>
public sealed record BattleVerdict(BattleHeading Heading, LocalizationText Text, MadlibBlock? Words = null)
{
    /// <summary>What the lost fight was about is the player's: nobody needs to do better next time.</summary>
    public bool IsGoalReached { get; init; }
}
