using Newtonsoft.Json;

namespace MORV.Service;

/// <summary>Criteria for recommended players: their value on a leaderboard has to be within a range.</summary>
internal sealed class LeaderboardCriteria(LeagueBoards boards)
{
    /// <summary>The maximum number of criteria, because each of them requires ranking whole boards.</summary>
    private const int MAX_CRITERIA = 4;

    private sealed record Question(List<Criterion>? Criteria);

    /// <param name="LeaderboardName">The id of a board.</param>
    /// <param name="LeaderboardCategory">The name of a league, which stands for all its boards.</param>
    private sealed record Criterion(string? LeaderboardName, string? LeaderboardCategory, long MinValue, long MaxValue, string? ValueType);

    /// <returns>The players who meet all criteria; null if there are no criteria.</returns>
    public HashSet<string>? FindPlayers(string? question)
    {
        if (Read(question) is not [_, ..] criteria)
            return null;
        if (criteria.Count > MAX_CRITERIA)
            throw new RestRefusal(RestStatus.ERROR, $"there are more than {MAX_CRITERIA} criteria");
        return [.. criteria.Select(PlayersOf).Aggregate((all, next) => all.Intersect(next))];
    }

    private static List<Criterion>? Read(string? question)
    {
        try
        {
            return JsonConvert.DeserializeObject<Question>(question ?? "")?.Criteria?.OfType<Criterion>().ToList();
        }
        catch (JsonException)
        {
            throw new RestRefusal(RestStatus.ERROR, "the criteria can't be read");
        }
    }

    private IEnumerable<string> PlayersOf(Criterion criterion)
    {
        // The boards have only scores, so any other type of value matches nobody.
        if (criterion.ValueType != "SCORE")
            return [];
        var asked = criterion.LeaderboardCategory is { } league ? boards.OfLeague(league)
            : boards.Find(criterion.LeaderboardName) is { } board ? [board] : [];
        return asked.SelectMany(one => boards.Rank(one).Entries)
            .Where(entry => criterion.MinValue <= entry.Score && entry.Score <= criterion.MaxValue).Select(entry => entry.PlayerID);
    }
}
