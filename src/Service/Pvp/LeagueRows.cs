using SQLite;

namespace MORV.Service;

/// <summary>A leaderboard for some of the players in a league, for one season. Times are Unix seconds.</summary>
[Table("league_boards")]
internal sealed class LeagueBoardRow
{
    [PrimaryKey]
    public string BoardID { get; set; } = "";

    public int LeagueTID { get; set; }

    public long SeasonStart { get; set; }
    public long SeasonEnd { get; set; }

    /// <summary>Its inhabitants collect points from this time on, so that players who join late in a season get a fresh board.</summary>
    public long Created { get; set; }
}

/// <summary>A place on a board. A real player can have one for each of the latest seasons. Times are Unix seconds.</summary>
[Table("league_places")]
internal sealed class LeaguePlaceRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string BoardID { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>Whether this is an inhabitant, whose points aren't stored: see <see cref="LeagueBoards"/>.</summary>
    public bool IsInhabitant { get; set; }

    public long Points { get; set; }
    public long PointsChanged { get; set; }

    /// <summary>The number of fights in this season.</summary>
    public int Fights { get; set; }

    /// <summary>When the player last fought, in any season. Before their first fight, this is when they joined.</summary>
    public long LastActive { get; set; }

    /// <summary>The seed with which the current fight began.</summary>
    public int AttackSeed { get; set; }
}
