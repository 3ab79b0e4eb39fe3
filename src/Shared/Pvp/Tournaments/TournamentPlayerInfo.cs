namespace MORV.Shared;

/// <summary>A player's standing in a host's tournament.</summary>
public sealed class TournamentPlayerInfo
{
    public string PlayerID { get; set; } = "";

    /// <summary>Trophies.</summary>
    public long Score { get; set; }

    public int Division { get; set; }

    /// <summary>The place on the host's board, from 0; -1: unranked.</summary>
    public int LeaderboardIndex { get; set; } = -1;

    public int TeamPower { get; set; }

    public override string ToString() =>
        $"[PlayerID={PlayerID},TrophyCount={Score},Division={Division},LeaderboardIndex={LeaderboardIndex},TeamPower={TeamPower}]";
}

/// <summary>What a host's screen shows. Nobody is in both lists, and the player in neither.</summary>
public sealed class TournamentDisplayInfo
{
    public TournamentPlayerInfo LocalPlayerInfo { get; set; } = new();

    /// <summary>Guild mates in this tournament.</summary>
    public List<TournamentPlayerInfo> GuildPlayers { get; set; } = [];

    /// <summary>Others of the player's division.</summary>
    public List<TournamentPlayerInfo> ExtraDivisionPlayers { get; set; } = [];
}

/// <summary>A player's trophies at one host.</summary>
public sealed class TournamentPlayerScoreInfo
{
    public int HostTID { get; set; }
    public long Score { get; set; }
}

/// <summary>A host's board, and that of the whole season.</summary>
public sealed class TournamentLeaderboardContainer
{
    public TournamentLeaderboardInfo HostLeaderboard { get; set; } = new();
    public TournamentLeaderboardInfo GlobalLeaderboard { get; set; } = new();
}

public sealed class TournamentLeaderboardInfo
{
    /// <summary>From 0; -1: unranked.</summary>
    public long PlayerPosition { get; set; } = -1;

    public long PlayerTrophyCount { get; set; }

    /// <summary>The best first.</summary>
    public List<Entry> Entries { get; set; } = [];

    public sealed class Entry
    {
        public string PlayerID { get; set; } = "";
        public long TrophyCount { get; set; }
        public int TeamPower { get; set; }
    }
}
