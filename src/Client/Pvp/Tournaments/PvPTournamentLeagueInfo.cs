namespace MORV.Client;

/// <summary>
/// One league of a host's tournament. The host's screen makes them, and all screens that it opens hold the same ones.
/// </summary>
public sealed class PvPTournamentLeagueInfo(int hostTID, TournamentDivisionTemplate division, TournamentLeagueTemplate league)
{
    /// <summary>Of <see cref="TrophyMax"/>: there is no end.</summary>
    public const long OPEN_END = long.MaxValue;

    public int HostTID => hostTID;
    public int DivisionTID => division.TID;
    public TournamentLeagueTemplate LeagueTemplate => league;

    /// <summary>How many teams each player fields.</summary>
    public int TeamCount { get; init; } = division.m_maxTeamCount;

    public long TrophyMin => league.m_minTrophies;
    public long TrophyMax { get; set; } = OPEN_END;

    /// <summary>The player's own trophies; only on the league that they are in.</summary>
    public long PlayerScore { get; set; }

    /// <summary>It lies below a league of the top players: it takes all whom that one has no place for.</summary>
    public bool IsGM { get; init; }

    /// <summary>It belongs to the first places of the host's board.</summary>
    public bool IsLegend { get; init; }

    public bool IsLocalPlayerLeague { get; set; }

    /// <summary>The league that somebody is in.</summary>
    /// <param name="teamCount">0: what it asks for.</param>
    public static PvPTournamentLeagueInfo Of(int hostTID, TournamentPlayerInfo player, int teamCount = 0)
    {
        var league = Session.TournamentSettings.GetLeagueTID(Session, player.Division, player.Score, player.LeaderboardIndex);
        var division = Session.Loader.Require<TournamentDivisionTemplate>(player.Division);
        return new(hostTID, division, Session.Loader.Require<TournamentLeagueTemplate>(league))
        {
            TeamCount = teamCount > 0 ? teamCount : division.m_maxTeamCount,
        };
    }

    public bool CheckIfPlayerInLeague(TournamentPlayerInfo? player)
    {
        if (player?.Division != DivisionTID)
            return false;
        var (settings, place) = (Session.TournamentSettings, player.LeaderboardIndex);
        if (division.m_topPlayersLeagueTID == tid.NULL)
            return TrophyCountInLeagueRange(player.Score) || (player.Score < TrophyMin && division.m_leagueTIDs.FirstOrDefault() == league.TID);
        return IsLegend
            ? player.Score >= TrophyMin && place != -1 && place < settings.m_topPlayersDisplayCount
            : place == -1 || place >= settings.m_topPlayersCount || player.Score < TrophyMin;
    }

    public bool TrophyCountInLeagueRange(long score) => score >= TrophyMin && score <= TrophyMax;
}
