using SQLite;

namespace MORV.Service;

/// <summary>The latest responses to a player that changed anything. A repeated request gets the same response, and isn't executed again.</summary>
internal sealed class ResponseCache(SQLiteConnection database, string profile)
{
    /// <summary>The client makes one call at a time. The other responses are kept for requests that arrive very late.</summary>
    private const int ANSWERS_KEPT = 16;

    /// <param name="route">The api and the name of the call.</param>
    /// <returns>Null for a new request.</returns>
    /// <exception cref="Refusal">The number was used before, but the response isn't kept any more, or belongs to another call.</exception>
    public string? Find(int requestID, string route)
    {
        var before = database.FindWithQuery<AnswerRow>(
            "SELECT * FROM answers WHERE Profile = ? AND RequestID >= ? ORDER BY RequestID LIMIT 1", profile, requestID);
        Refusal.Unless(before is null || (before.RequestID, before.Route) == (requestID, route), PlayerDataResponseStatus.OutOfDateRequest);
        return before?.Json;
    }

    public void Keep(int requestID, string route, string json)
    {
        database.Insert(new AnswerRow { Profile = profile, RequestID = requestID, Route = route, Json = json });
        database.Execute("DELETE FROM answers WHERE Profile = ? AND RequestID <= ?", profile, requestID - ANSWERS_KEPT);
    }

    /// <summary>Called when the client starts to count its requests from 1 again.</summary>
    public void Clear() => database.Execute("DELETE FROM answers WHERE Profile = ?", profile);

    [Table("answers")]
    private sealed class AnswerRow
    {
        [Indexed("answer", 0)]
        public string Profile { get; set; } = "";

        [Indexed("answer", 1)]
        public int RequestID { get; set; }

        public string Route { get; set; } = "";
        public string Json { get; set; } = "";
    }
}
