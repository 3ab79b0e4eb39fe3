namespace MORV.Shared;

/// <summary>A league of a host's tournament. The host's screen creates these objects, and shares them with all screens that it opens.</summary>
public sealed class PvPTournamentLeagueInfo(int hostTID, TournamentDivisionTemplate division, TournamentLeagueTemplate league)
{
    /// <summary>The value of <see cref="TrophyMax"/> if there is no upper limit.</summary>
    public const long OPEN_END = long.MaxValue;

    public int HostTID => hostTID;
    public int DivisionTID => division.TID;
    public TournamentLeagueTemplate LeagueTemplate => league;

    /// <summary>How many teams each player has.</summary>
    public int TeamCount { get; init; } = division.MaxTeamCount;

    public long TrophyMin => league.MinTrophies;
    public long TrophyMax { get; set; } = OPEN_END;

    /// <summary>The local player's trophies. Only set for the league that the player is in.</summary>
    public long PlayerScore { get; set; }

    /// <summary>Whether this is the league below the one for the top players. It contains everyone who doesn't fit in there.</summary>
    public bool IsGM { get; init; }

    /// <summary>Whether this league is for the top players on the host's leaderboard.</summary>
    public bool IsLegend { get; init; }

    public bool IsLocalPlayerLeague { get; set; }

    /// <summary>Returns the league that a player is in.</summary>
    /// <param name="teamCount">If 0, the division's number of teams is used.</param>
    public static PvPTournamentLeagueInfo Of(GameSession session, int hostTID, TournamentPlayerInfo player, int teamCount = 0)
    {
        var league = session.TournamentSettings.GetLeagueTID(session, player.Division, player.Score, player.LeaderboardIndex);
        var division = session.Loader.Require<TournamentDivisionTemplate>(player.Division);
        return new(hostTID, division, session.Loader.Require<TournamentLeagueTemplate>(league))
        {
            TeamCount = teamCount > 0 ? teamCount : division.MaxTeamCount,
        };
    }

    public bool CheckIfPlayerInLeague(GameSession session, TournamentPlayerInfo? player)
    {
        if (player?.Division != DivisionTID)
            return false;
        var settings = session.TournamentSettings;
        var place = player.LeaderboardIndex;
        if (division.TopPlayersLeagueTID == tid.NULL)
            return TrophyCountInLeagueRange(player.Score) || (player.Score < TrophyMin && division.LeagueTIDs.FirstOrDefault() == league.TID);
        return IsLegend
            ? player.Score >= TrophyMin && place != -1 && place < settings.TopPlayersDisplayCount
            : place == -1 || place >= settings.TopPlayersCount || player.Score < TrophyMin;
    }

    public bool TrophyCountInLeagueRange(long score) => score >= TrophyMin && score <= TrophyMax;
}
