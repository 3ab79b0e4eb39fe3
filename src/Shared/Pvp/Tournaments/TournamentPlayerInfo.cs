namespace MORV.Shared;

/// <summary>A player's standing in a host's tournament.</summary>
public sealed class TournamentPlayerInfo
{
    public string PlayerID { get; set; } = "";

    /// <summary>The number of trophies.</summary>
    public long Score { get; set; }

    public int Division { get; set; }

    /// <summary>The rank on the host's leaderboard, starting with 0; -1 for unranked.</summary>
    public int LeaderboardIndex { get; set; } = -1;

    public int TeamPower { get; set; }

    public override string ToString() =>
        $"[PlayerID={PlayerID},TrophyCount={Score},Division={Division},LeaderboardIndex={LeaderboardIndex},TeamPower={TeamPower}]";
}

/// <summary>The players that a host's screen shows. Nobody is in both lists, and the local player is in neither.</summary>
public sealed class TournamentDisplayInfo
{
    public TournamentPlayerInfo LocalPlayerInfo { get; set; } = new();

    /// <summary>Members of the player's guild who are in this tournament.</summary>
    public List<TournamentPlayerInfo> GuildPlayers { get; set; } = [];

    /// <summary>Other players in the same division.</summary>
    public List<TournamentPlayerInfo> ExtraDivisionPlayers { get; set; } = [];
}

/// <summary>A player's trophies for one host.</summary>
public sealed class TournamentPlayerScoreInfo
{
    public int HostTID { get; set; }
    public long Score { get; set; }
}

/// <summary>The leaderboards of a host and of the whole season.</summary>
public sealed class TournamentLeaderboardContainer
{
    public TournamentLeaderboardInfo HostLeaderboard { get; set; } = new();
    public TournamentLeaderboardInfo GlobalLeaderboard { get; set; } = new();
}

public sealed class TournamentLeaderboardInfo
{
    /// <summary>Zero-based; -1 for unranked.</summary>
    public long PlayerPosition { get; set; } = -1;

    public long PlayerTrophyCount { get; set; }

    /// <summary>In descending order of trophies.</summary>
    public List<Entry> Entries { get; set; } = [];

    public sealed class Entry
    {
        public string PlayerID { get; set; } = "";
        public long TrophyCount { get; set; }
        public int TeamPower { get; set; }
    }
}
