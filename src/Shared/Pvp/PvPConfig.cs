namespace MORV.Shared.PvP;

/// <summary>The configuration of the leagues in a plain format, for a service that can't read templates.</summary>
[PublicAPI]
public sealed class PvPConfig
{
    public Dictionary<string, Group> Groups { get; set; } = [];

    /// <summary>In ascending order of leagues.</summary>
    public List<string> GroupIDs { get; set; } = [];

    public TimeSpan NewLeaderboardBuildUpTime { get; set; }
    public int MinLeaderboardSize { get; set; }
    public int MaxLeaderboardSize { get; set; }
    public long StartingScore { get; set; }
    public int OpponentNameCount { get; set; }
    public List<int>? OpponentIconTIDs { get; set; }
    public DateTime SeasonUpdateStartTime { get; set; }
    public float InactivityRankPointDeductionPercentage { get; set; }
    public TimeSpan InactivityRankPointDeductionTime { get; set; }
    public TimeSpan InactivtyRemovalTime { get; set; }
}

/// <summary>A league. The ranges of its opponents are percentiles of power.</summary>
public sealed class Group
{
    public string GroupID { get; set; } = "";
    public int PromoteAmount { get; set; }
    public int DemoteAmount { get; set; }
    public Range? EasyOpponent { get; set; }
    public Range? MediumOpponent { get; set; }
    public Range? HardOpponent { get; set; }
}

/// <summary>A range that includes both ends.</summary>
public sealed class Range(int min, int max)
{
    public int Min { get; set; } = min;
    public int Max { get; set; } = max;

    [PublicAPI]
    public bool Contains(int value) => Min <= value && value <= Max;
}

/// <summary>An opponent whose team is stored as text.</summary>
[PublicAPI]
public sealed class OpponentData(string playerID = "", string team = "")
{
    public string PlayerID { get; set; } = playerID;
    public string Team { get; set; } = team;
}

[PublicAPI]
public sealed class RewardData(string productID = "", int amount = 0)
{
    public string ProductID { get; set; } = productID;
    public int Amount { get; set; } = amount;
}
