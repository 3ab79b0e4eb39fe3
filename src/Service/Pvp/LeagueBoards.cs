namespace MORV.Service;

/// <summary>The leaderboards of all leagues. Inhabitants fill the places that are free, and give way to real players.</summary>
internal sealed class LeagueBoards(Transaction transaction)
{
    // In percent: how often an inhabitant with the board's average strength wins, how much each point of strength changes that, and the minimum.
    private const int EVEN_CHANCE = 50, CHANCE_PER_STRENGTH = 2, MIN_CHANCE = 25;

    public PvPSettings Settings { get; } = transaction.Catalogue.Loader.Require<PvPSettings>(PvPSettings.DefaultTID);

    public LeagueSeason Season => LeagueSeason.At(Settings.SeasonSchedule, transaction.UtcNow);

    private Population Population => transaction.World.Population;

    public LeagueBoardRow? Find(string? boardID) => transaction.Database.Find<LeagueBoardRow>(boardID ?? "");

    /// <summary>Returns a league's boards for the current season.</summary>
    /// <param name="league">The name of the league's file.</param>
    public List<LeagueBoardRow> OfLeague(string league) => transaction.Database.Query<LeagueBoardRow>(
        "SELECT * FROM league_boards WHERE LeagueTID = ? AND SeasonStart = ?",
        Settings.LeagueTIDs.FirstOrDefault(leagueTID => Load(leagueTID).name == league), Season.Start.ToUnixSeconds());

    /// <summary>Returns a real player's place in the latest season that they took part in.</summary>
    /// <returns>Null if they aren't in a league.</returns>
    public LeaguePlaceRow? FindPlace(string playerID) => transaction.Database.FindWithQuery<LeaguePlaceRow>(
        "SELECT * FROM league_places WHERE PlayerID = ? AND NOT IsInhabitant ORDER BY Row DESC LIMIT 1", playerID);

    /// <summary>Returns the real players of the current season.</summary>
    public List<string> RealPlayers() => transaction.Database.QueryScalars<string>(
        "SELECT DISTINCT PlayerID FROM league_places JOIN league_boards USING (BoardID) WHERE NOT IsInhabitant AND SeasonStart = ?",
        Season.Start.ToUnixSeconds());

    /// <summary>Returns the league in which an inhabitant is shown: that of their board, or else the one that matches their strength.</summary>
    public int LeagueOf(Inhabitant inhabitant)
    {
        var leagueTID = transaction.Database.ExecuteScalar<int>(
            "SELECT LeagueTID FROM league_places JOIN league_boards USING (BoardID) WHERE PlayerID = ? AND SeasonStart = ?",
            inhabitant.PlayerID, Season.Start.ToUnixSeconds());
        return leagueTID != tid.NULL
            ? leagueTID
            : Settings.LeagueTIDs.MinBy(league => Math.Abs(StrengthOf(Load(league)) - inhabitant.Strength));
    }

    /// <summary>Gives a real player a place on a recent board, where they replace an inhabitant, or on a new one.</summary>
    public LeaguePlaceRow Join(string playerID, PvPLeagueTemplate league)
    {
        var now = transaction.UtcNow.ToUnixSeconds();
        var seasonStart = Season.Start.ToUnixSeconds();

        // Players can have only one place in each season. If the clock was wrong, the one in this season may not be the latest.
        transaction.Database.Execute(
            "DELETE FROM league_places WHERE PlayerID = ? AND BoardID IN (SELECT BoardID FROM league_boards WHERE SeasonStart = ?)",
            playerID, seasonStart);
        var board = transaction.Database.Query<LeagueBoardRow>(
            "SELECT * FROM league_boards WHERE LeagueTID = ? AND SeasonStart = ? AND Created > ?",
            league.TID, seasonStart, now - (long)Settings.NewLeaderboardBuildUpTime.TotalSeconds).Find(MakeRoom) ?? NewBoard(league);

        var place = new LeaguePlaceRow
        {
            BoardID = board.BoardID,
            PlayerID = playerID,
            Points = Settings.StartingRankPoints,
            PointsChanged = now,
            LastActive = now,
        };
        transaction.Database.Insert(place);
        return place;
    }

    /// <summary>Returns the board's current ranking or, after the season, the final one.</summary>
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

        // On a new board all scores are equal. Without a stable sort, players would change places whenever somebody else wins.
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

    /// <summary>Deletes old boards, except for those that are the latest of a real player, who still has to be paid for them.</summary>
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

    /// <summary>Returns the average strength of a league's medium opponents, on the inhabitants' scale.</summary>
    private static int StrengthOf(PvPLeagueTemplate league) =>
        league.MediumOpponent?.PowerRange is { } range ? (range.Min + range.Max) / 2 : 0;

    private PvPLeagueTemplate Load(int leagueTID) => transaction.Catalogue.Loader.Require<PvPLeagueTemplate>(leagueTID);

    /// <returns>False if real players have all the places.</returns>
    private bool MakeRoom(LeagueBoardRow board) => transaction.Database.ExecuteScalar<int>(
        "SELECT COUNT(*) FROM league_places WHERE BoardID = ?", board.BoardID) < Settings.MaxLeaderboardSize || transaction.Database.Execute(
        "DELETE FROM league_places WHERE Row = (SELECT MAX(Row) FROM league_places WHERE BoardID = ? AND IsInhabitant)", board.BoardID) > 0;

    /// <summary>Creates a board with one free place. The others go to free inhabitants whose strength is closest to the league's.</summary>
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
            .OrderBy(inhabitant => Math.Abs(inhabitant.Strength - strength)).Take(Settings.MaxLeaderboardSize - 1)
            .Select(inhabitant => new LeaguePlaceRow { BoardID = board.BoardID, PlayerID = inhabitant.PlayerID, IsInhabitant = true }),
            runInTransaction: false);
        return board;
    }

    /// <summary>Calculates an inhabitant's score from stable random values, so that no fights have to be stored or caught up on.</summary>
    private Leaderboard.Entry Play(Inhabitant rival, LeagueBoardRow board, int meanStrength)
    {
        var entry = new Leaderboard.Entry
        {
            m_playerID = rival.PlayerID,
            m_score = Settings.StartingRankPoints,
            m_isGhost = true,
            m_lastScoreChangeTime = board.Created,
        };
        var chance = Math.Clamp(
            EVEN_CHANCE + (rival.Strength - meanStrength) * CHANCE_PER_STRENGTH, MIN_CHANCE, 100 - MIN_CHANCE);
        var stakes = Settings.MediumOpponentRankPointsChange ?? new();
        var first = TimeSlot.At(TimeHelpers.DateTimeForUnixSeconds(board.Created));
        var last = TimeSlot.At(
            TimeHelpers.DateTimeForUnixSeconds(Math.Min(board.SeasonEnd, transaction.UtcNow.ToUnixSeconds())));
        for (var fight = 0; fight < Population.Settings.m_leagueFightsADay; fight++)
        {
            var random = Population.Random.For("league").For(fight);
            foreach (var time in rival.DailyChoreTimes(random, first, last))
            {
                entry.m_score += random.For(rival.Number).For(time.Number).Chance(chance) ? stakes.WinAmount : -stakes.LossAmount;
                entry.m_lastScoreChangeTime = Math.Max(entry.LastScoreChangeTime, time.Start.ToUnixSeconds());
            }
        }
        return entry;
    }
}
