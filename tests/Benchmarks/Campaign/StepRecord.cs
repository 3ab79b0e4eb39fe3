namespace MORV.Tests;

/// <summary>What one story step has cost one player, and what it has paid.</summary>
/// <param name="Board">The board's index in the campaign, from 0.</param>
public sealed record StepRecord(int Board, string BoardName, int Index)
{
    public int Throws { get; set; }
    public int FightsMet { get; set; }
    public int Defeats { get; set; }

    // The team's level and power, at the step's last fight or its end.
    public double HeroLevel { get; set; }
    public int Power { get; set; }

    // All earnings, from tiles, fights, the stash and quests.
    public int Gold { get; set; }
    public int Tales { get; set; }

    /// <summary>The gold by its source.</summary>
    public Dictionary<string, int> GoldFrom { get; } = [];

    /// <inheritdoc cref="GoldFrom"/>
    public Dictionary<string, int> TalesFrom { get; } = [];

    /// <summary>Whether the side quest was done when the story went on, or null if the step has none.</summary>
    public bool? FinishedSideQuest { get; set; }

    // Journal, adventure, skill check, casino and merchant cards.
    public int Cards { get; set; }
    public int CardsSeenBefore { get; set; }

    /// <summary>
    /// The step's ordinary fights, with the team as it was at the first of them, and its gate, with the team as it was at the first
    /// attempt.
    /// </summary>
    public List<Rehearsal> Fights { get; } = [];
}

/// <summary>The fights of a board outside the campaign, and the team that tried them.</summary>
public sealed record SideBoardRecord(string Name, double HeroLevel, int Power, List<Rehearsal> Fights);

/// <summary>All results of one bot.</summary>
public sealed record CampaignRecord(List<StepRecord> Steps, List<SideBoardRecord> SideBoards);
