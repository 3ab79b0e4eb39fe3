namespace MORV.Tests;

/// <summary>What one story step took of one player, and gave.</summary>
/// <param name="Board">Its place in the campaign, from 0.</param>
public sealed record StepRecord(int Board, string BoardName, int Index)
{
    public int Throws { get; set; }
    public int FightsMet { get; set; }
    public int Defeats { get; set; }

    // Of the team, at the step's last fight or its end.
    public double HeroLevel { get; set; }
    public int Power { get; set; }

    // All that came in, from tiles, fights, drawer and quests.
    public int Gold { get; set; }
    public int Tales { get; set; }

    /// <summary>By where it came from.</summary>
    public Dictionary<string, int> GoldFrom { get; } = [];

    /// <inheritdoc cref="GoldFrom"/>
    public Dictionary<string, int> TalesFrom { get; } = [];

    /// <summary>Whether its side quest was done when the story went on; null: it has none.</summary>
    public bool? FinishedSideQuest { get; set; }

    // Pages, meetings, trials, wagers and stalls.
    public int Cards { get; set; }
    public int CardsSeenBefore { get; set; }

    /// <summary>The step's ordinary fights as the team stood at its first fight, and a gate as it stood at the first try.</summary>
    public List<Rehearsal> Fights { get; } = [];
}

/// <summary>The fights of a board outside the campaign, and the team that tried them.</summary>
public sealed record SideBoardRecord(string Name, double HeroLevel, int Power, List<Rehearsal> Fights);

/// <summary>All that one bot has to tell.</summary>
public sealed record CampaignRecord(List<StepRecord> Steps, List<SideBoardRecord> SideBoards);
