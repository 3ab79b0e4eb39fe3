using SQLite;

namespace MORV.Service;

/// <summary>Those who compete in one league for a season. Times are Unix seconds.</summary>
[Table("league_boards")]
internal sealed class LeagueBoardRow
{
    [PrimaryKey]
    public string BoardID { get; set; } = "";

    public int LeagueTID { get; set; }

    public long SeasonStart { get; set; }
    public long SeasonEnd { get; set; }

    /// <summary>From then on its inhabitants collect points: who comes late in a season finds a fresh board.</summary>
    public long Created { get; set; }
}

/// <summary>One place on a board. Those of real players stay until the board is thrown away. Times are Unix seconds.</summary>
[Table("league_places")]
internal sealed class LeaguePlaceRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string BoardID { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>Their points aren't stored: see <see cref="LeagueBoards"/>.</summary>
    public bool IsInhabitant { get; set; }

    public long Points { get; set; }
    public long PointsChanged { get; set; }

    /// <summary>In this season.</summary>
    public int Fights { get; set; }

    /// <summary>Their last fight in any season; before the first, when they joined.</summary>
    public long LastActive { get; set; }

    /// <summary>That of the fight under way, for which it was begun.</summary>
    public int AttackSeed { get; set; }
}
