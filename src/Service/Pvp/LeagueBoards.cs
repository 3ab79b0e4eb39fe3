namespace MORV.Service;

/// <summary>All boards of the leagues. Inhabitants fill what real players leave free, and give way to them.</summary>
internal sealed class LeagueBoards(Transaction transaction)
{
    // In percent: how often an inhabitant wins whose strength is the board's mean, and how much one point of strength changes that.
    private const int EVEN_CHANCE = 50, CHANCE_PER_STRENGTH = 2, MIN_CHANCE = 25;

    public PvPSettings Settings { get; } = transaction.Catalogue.Loader.Require<PvPSettings>(PvPSettings.DefaultTID);

    public LeagueSeason Season => LeagueSeason.At(Settings.m_seasonSchedule, transaction.UtcNow);

    private Population Population => transaction.World.Population;

    public LeagueBoardRow? Find(string? boardID) => transaction.Database.Find<LeagueBoardRow>(boardID ?? "");

    /// <summary>Those of the season that runs now.</summary>
    /// <param name="league">The name of its file.</param>
    public List<LeagueBoardRow> OfLeague(string league) => transaction.Database.Query<LeagueBoardRow>(
        "SELECT * FROM league_boards WHERE LeagueTID = ? AND SeasonStart = ?",
        Settings.m_leagueTIDs.Find(leagueTID => Load(leagueTID).name == league), Season.Start.ToUnixSeconds());

    /// <summary>A real player's place in the latest season that they were in.</summary>
    /// <returns>Null: they are in no league.</returns>
    public LeaguePlaceRow? FindPlace(string playerID) => transaction.Database.FindWithQuery<LeaguePlaceRow>(
        "SELECT * FROM league_places WHERE PlayerID = ? AND NOT IsInhabitant ORDER BY Row DESC LIMIT 1", playerID);

    /// <summary>The real players of the season that runs now.</summary>
    public List<string> RealPlayers() => transaction.Database.QueryScalars<string>(
        "SELECT DISTINCT PlayerID FROM league_places JOIN league_boards USING (BoardID) WHERE NOT IsInhabitant AND SeasonStart = ?",
        Season.Start.ToUnixSeconds());

    /// <summary>The league in which an inhabitant is seen: that of their board, or else the one for their strength.</summary>
    public int LeagueOf(Inhabitant inhabitant)
    {
        var leagueTID = transaction.Database.ExecuteScalar<int>(
            "SELECT LeagueTID FROM league_places JOIN league_boards USING (BoardID) WHERE PlayerID = ? AND SeasonStart = ?",
            inhabitant.PlayerID, Season.Start.ToUnixSeconds());
        return leagueTID != tid.NULL
            ? leagueTID
            : Settings.m_leagueTIDs.MinBy(league => Math.Abs(StrengthOf(Load(league)) - inhabitant.Strength));
    }

    /// <summary>Finds a young board for a real player, who takes an inhabitant's place on it; or makes one.</summary>
    public LeaguePlaceRow Join(string playerID, PvPLeagueTemplate league)
    {
        var (now, seasonStart) = (transaction.UtcNow.ToUnixSeconds(), Season.Start.ToUnixSeconds());

        // One place in each season. After a wrong clock, the one in this season may not be the latest.
        transaction.Database.Execute(
            "DELETE FROM league_places WHERE PlayerID = ? AND BoardID IN (SELECT BoardID FROM league_boards WHERE SeasonStart = ?)",
            playerID, seasonStart);
        var board = transaction.Database.Query<LeagueBoardRow>(
            "SELECT * FROM league_boards WHERE LeagueTID = ? AND SeasonStart = ? AND Created > ?",
            league.TID, seasonStart, now - (long)Settings.m_newLeaderboardBuildUpTime).Find(MakeRoom) ?? NewBoard(league);

        var place = new LeaguePlaceRow
        {
            BoardID = board.BoardID,
            PlayerID = playerID,
            Points = Settings.m_startingRankPoints,
            PointsChanged = now,
            LastActive = now,
        };
        transaction.Database.Insert(place);
        return place;
    }

    /// <summary>As it stands now; after the season, as it ended.</summary>
    public Leaderboard Rank(LeagueBoardRow board)
    {
        var places = transaction.Database.Query<LeaguePlaceRow>("SELECT * FROM league_places WHERE BoardID = ?", board.BoardID);
        var rivals = places.Select(place => place.IsInhabitant ? Population.Find(place.PlayerID) : null).OfType<Inhabitant>().ToList();
        var mean = rivals.Count == 0 ? 0 : (int)rivals.Average(rival => rival.Strength);
        var players = places.FindAll(place => !place.IsInhabitant).Select(place => new Leaderboard.Entry
        {
            m_playerID = place.PlayerID,
            m_score = place.Points,
            m_lastScoreChangeTime = place.PointsChanged,
        });

        // On a new board all are equal: a sort that isn't stable would have them change places whenever somebody else wins.
        var ranking = players.Concat(rivals.Select(rival => Play(rival, board, mean)))
            .Order(Comparer<Leaderboard.Entry>.Create(Leaderboard.CompareEntries));
        return new()
        {
            m_id = board.BoardID,
            m_leagueTID = board.LeagueTID,
            m_createTime = board.Created,
            m_entries = [.. ranking],
        };
    }

    /// <summary>Boards on which nobody is waited for any more. Whoever was last seen on one has yet to be paid for it.</summary>
    public void ThrowAwayOld()
    {
        var oldest = (transaction.UtcNow - Settings.InactivtyRemovalTime).ToUnixSeconds();
        transaction.Database.Execute(
            "DELETE FROM league_places WHERE BoardID IN (SELECT BoardID FROM league_boards WHERE SeasonEnd < ? AND NOT EXISTS"
                + " (SELECT 1 FROM league_places AS last WHERE last.BoardID = league_boards.BoardID AND NOT last.IsInhabitant AND NOT EXISTS"
                + " (SELECT 1 FROM league_places AS later WHERE later.PlayerID = last.PlayerID AND later.Row > last.Row)))", oldest);
        transaction.Database.Execute(
            "DELETE FROM league_boards WHERE SeasonEnd < ? AND BoardID NOT IN (SELECT BoardID FROM league_places)", oldest);
    }

    /// <summary>The middle of those whom the league's players meet, on the inhabitants' scale.</summary>
    private static int StrengthOf(PvPLeagueTemplate league) =>
        league.m_mediumOpponent?.m_powerRange is { } range ? (range.m_min + range.m_max) / 2 : 0;

    private PvPLeagueTemplate Load(int leagueTID) => transaction.Catalogue.Loader.Require<PvPLeagueTemplate>(leagueTID);

    /// <returns>False: real players have all its places.</returns>
    private bool MakeRoom(LeagueBoardRow board) => transaction.Database.ExecuteScalar<int>(
        "SELECT COUNT(*) FROM league_places WHERE BoardID = ?", board.BoardID) < Settings.m_maxLeaderboardSize || transaction.Database.Execute(
        "DELETE FROM league_places WHERE Row = (SELECT MAX(Row) FROM league_places WHERE BoardID = ? AND IsInhabitant)", board.BoardID) > 0;

    /// <summary>With one place free. The others go to the inhabitants nearest to the league's strength who sit at no board yet.</summary>
    private LeagueBoardRow NewBoard(PvPLeagueTemplate league)
    {
        var season = Season;
        var board = new LeagueBoardRow
        {
            BoardID = $"{Guid.NewGuid()}",
            LeagueTID = league.TID,
            SeasonStart = season.Start.ToUnixSeconds(),
            SeasonEnd = season.End.ToUnixSeconds(),
            Created = transaction.UtcNow.ToUnixSeconds(),
        };
        transaction.Database.Insert(board);

        var seated = transaction.Database.QueryScalars<string>(
            "SELECT PlayerID FROM league_places JOIN league_boards USING (BoardID) WHERE IsInhabitant AND SeasonStart = ?", board.SeasonStart);
        var strength = StrengthOf(league);
        transaction.Database.InsertAll(Population.All.ExceptBy(seated, inhabitant => inhabitant.PlayerID)
            .OrderBy(inhabitant => Math.Abs(inhabitant.Strength - strength)).Take(Settings.m_maxLeaderboardSize - 1)
            .Select(inhabitant => new LeaguePlaceRow { BoardID = board.BoardID, PlayerID = inhabitant.PlayerID, IsInhabitant = true }),
            runInTransaction: false);
        return board;
    }

    /// <summary>An inhabitant's fights follow from their luck, so nothing of them is stored or has to be caught up with.</summary>
    private Leaderboard.Entry Play(Inhabitant rival, LeagueBoardRow board, int meanStrength)
    {
        var entry = new Leaderboard.Entry
        {
            m_playerID = rival.PlayerID,
            m_score = Settings.m_startingRankPoints,
            m_isGhost = true,
            m_lastScoreChangeTime = board.Created,
        };
        var chance = Math.Clamp(
            EVEN_CHANCE + (rival.Strength - meanStrength) * CHANCE_PER_STRENGTH, MIN_CHANCE, 100 - MIN_CHANCE);
        var stakes = Settings.m_mediumOpponentRankPointsChange ?? new();
        var (first, last) = (TimeSlot.At(TimeHelpers.DateTimeForUnixSeconds(board.Created)), TimeSlot.At(
            TimeHelpers.DateTimeForUnixSeconds(Math.Min(board.SeasonEnd, transaction.UtcNow.ToUnixSeconds()))));
        for (var fight = 0; fight < Population.Settings.m_leagueFightsADay; fight++)
        {
            var luck = Population.Random.For("league").For(fight);
            foreach (var time in rival.DailyChoreTimes(luck, first, last))
            {
                entry.m_score += luck.For(rival.Number).For(time.Number).Chance(chance) ? stakes.m_winAmount : -stakes.m_lossAmount;
                entry.m_lastScoreChangeTime = Math.Max(entry.m_lastScoreChangeTime, time.Start.ToUnixSeconds());
            }
        }
        return entry;
    }
}
