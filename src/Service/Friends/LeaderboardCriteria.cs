using Newtonsoft.Json;

namespace MORV.Service;

/// <summary>What a player can ask of strangers: that their value on a leaderboard lies between two others.</summary>
internal sealed class LeaderboardCriteria(LeagueBoards boards)
{
    /// <summary>Each of them has whole boards ranked.</summary>
    private const int MAX_CRITERIA = 4;

    private sealed record Question(List<Criterion>? Criteria);

    /// <param name="LeaderboardName">The id of a board.</param>
    /// <param name="LeaderboardCategory">The name of a league, for all its boards.</param>
    private sealed record Criterion(string? LeaderboardName, string? LeaderboardCategory, long MinValue, long MaxValue, string? ValueType);

    /// <returns>Those who meet all criteria; null: anybody will do.</returns>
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
        // The boards count points only: nobody has experience there.
        if (criterion.ValueType != "SCORE")
            return [];
        var asked = criterion.LeaderboardCategory is { } league ? boards.OfLeague(league)
            : boards.Find(criterion.LeaderboardName) is { } board ? [board] : [];
        return asked.SelectMany(one => boards.Rank(one).m_entries)
            .Where(entry => criterion.MinValue <= entry.m_score && entry.m_score <= criterion.MaxValue).Select(entry => entry.m_playerID);
    }
}
