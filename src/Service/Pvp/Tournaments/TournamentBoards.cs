using HostRun = MORV.Service.TournamentSeason.HostRun;

namespace MORV.Service;

/// <summary>The leaderboards of the tournaments, which real players and inhabitants share. They are sorted by trophies.</summary>
internal sealed class TournamentBoards(Transaction transaction)
{
    // In percent: how often the weakest inhabitants win, and how much more often the strongest do.
    private const int MIN_CHANCE = 20, CHANCE_BY_STRENGTH = 75;

    // How many trophies an inhabitant wins or loses in a fight.
    private const int GAIN = 30, LOSS = 10;

    private readonly Dictionary<HostRun, Dictionary<string, long>> m_inhabitants = [];

    public TournamentSettings Settings { get; } = transaction.Catalogue.Loader.Require<TournamentSettings>(TournamentSettings.DefaultTID);

    public TournamentSeason Season => field ??= SeasonAt(transaction.UtcNow);

    /// <summary>Whether a developer has closed all hosts.</summary>
    public bool IsPaused => transaction.Database.Find<TournamentPauseRow>(0) is not null;

    private AssetLoader Loader => transaction.Catalogue.Loader;
    private Population Population => transaction.World.Population;

    /// <summary>Ranks a board without using the result, so that the code is already compiled when a player looks at one.</summary>
    public static void WarmUp(Players players) => players.Transact(transaction =>
    {
        // A save without a world has no boards yet.
        if (transaction.Database.Find<WorldRow>(0) is null)
            return 0;
        var boards = new TournamentBoards(transaction);
        return boards.Season.Hosts is [var host, ..] ? boards.Rank(boards.Season, host).Count : 0;
    });

    public TournamentSeason SeasonAt(DateTime time) => TournamentSeason.At(Settings, Loader, time);

    /// <inheritdoc cref="TournamentSettings.GetDivisionForTrophyCount"/>
    public TournamentDivisionTemplate DivisionFor(long trophies) => Settings.GetDivisionForTrophyCount(Population.Rules, trophies);

    /// <returns>Null if the player isn't in that tournament.</returns>
    public TournamentPlaceRow? FindPlace(string playerID, TournamentSeason season, int hostTID) =>
        transaction.Database.FindWithQuery<TournamentPlaceRow>(
            "SELECT * FROM tournament_places WHERE PlayerID = ? AND Season = ? AND HostTID = ?", playerID, season.Start.ToUnixSeconds(), hostTID);

    /// <summary>Returns a host's board, best players first. Those without trophies aren't included.</summary>
    public List<Standing> Rank(TournamentSeason season, HostRun host) => Rank(RealPlayers(season, host.HostTID).Concat(TrophiesOfInhabitants(host)));

    /// <summary>Returns the board for all hosts together.</summary>
    public List<Standing> RankSeason(TournamentSeason season) =>
        Rank(season.Hosts.SelectMany(host => RealPlayers(season, host.HostTID).Concat(TrophiesOfInhabitants(host)))
            .GroupBy(entry => entry.Key).Select(player => KeyValuePair.Create(player.Key, player.Sum(entry => entry.Value))));

    /// <summary>Returns the trophies of a real player or an inhabitant.</summary>
    public long TrophiesOf(string playerID, TournamentSeason season, HostRun host) => Population.Find(playerID) is { } inhabitant
        ? TrophiesOfInhabitants(host)[inhabitant.PlayerID]
        : FindPlace(playerID, season, host.HostTID)?.Trophies ?? 0;

    /// <summary>Returns the division of a real player or an inhabitant. Real players keep theirs when they lose trophies.</summary>
    public TournamentDivisionTemplate DivisionOf(string playerID, TournamentSeason season, HostRun host) =>
        Population.Find(playerID) is null && FindPlace(playerID, season, host.HostTID) is { } place
            ? Loader.Require<TournamentDivisionTemplate>(place.DivisionTID)
            : DivisionFor(TrophiesOf(playerID, season, host));

    /// <summary>Calculates an inhabitant's trophies from stable random values, so that no fights have to be stored or caught up on.</summary>
    public long TrophiesAt(Inhabitant rival, HostRun host, DateTime time)
    {
        if (time <= host.Opens)
            return 0;
        var first = TimeSlot.At(host.Opens);
        var last = TimeSlot.At(time < host.Closes ? time : host.Closes);
        var chance = MIN_CHANCE + rival.Strength * CHANCE_BY_STRENGTH / TeamMakerSettings.MAX_STRENGTH;
        var cards = Enumerable.Range(0, Population.Settings.m_tournamentCardsADay).Select(card => Population.Random.For("tournament").For(card))
            .SelectMany(random => rival.DailyChoreTimes(random, first, last).Select(slot => (slot.Number, Random: random.For(rival.Number).For(slot.Number))));
        var trophies = Settings.DefaultTrophyAmount;
        foreach (var (_, random) in cards.OrderBy(card => card.Number))
        {
            var wins = Enumerable.Range(0, Settings.FightCardSize).Count(fight => random.For(fight).Chance(chance));
            var bonus = Enumerable.Range(1, wins).Sum(Settings.GetBonusTrophyAmountForWinCount);
            trophies = Math.Max(trophies + wins * GAIN - (Settings.FightCardSize - wins) * LOSS + bonus, 0);
        }
        return trophies;
    }

    private static List<Standing> Rank(IEnumerable<KeyValuePair<string, long>> players) =>
        [.. players.Where(player => player.Value > 0).OrderByDescending(player => player.Value).ThenBy(player => player.Key, StringComparer.Ordinal)
            .Select((player, index) => new Standing(player.Key, player.Value, index))];

    private IEnumerable<KeyValuePair<string, long>> RealPlayers(TournamentSeason season, int hostTID) =>
        transaction.Database.Query<TournamentPlaceRow>(
            "SELECT * FROM tournament_places WHERE Season = ? AND HostTID = ?", season.Start.ToUnixSeconds(), hostTID)
            .Select(place => KeyValuePair.Create(place.PlayerID, place.Trophies));

    private Dictionary<string, long> TrophiesOfInhabitants(HostRun host)
    {
        if (!m_inhabitants.TryGetValue(host, out var trophies))
            m_inhabitants[host] = trophies = Population.All.ToDictionary(
                inhabitant => inhabitant.PlayerID, inhabitant => TrophiesAt(inhabitant, host, transaction.UtcNow));
        return trophies;
    }
}

/// <summary>An entry on a board.</summary>
/// <param name="Index">The place, from 0.</param>
internal readonly record struct Standing(string PlayerID, long Trophies, int Index);
