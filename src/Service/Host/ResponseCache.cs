using SQLite;

namespace MORV.Service;

/// <summary>The last answers of one player that changed anything, so that a repeated request isn't carried out again.</summary>
internal sealed class ResponseCache(SQLiteConnection database, string profile)
{
    /// <summary>The client has one call under way at a time; the rest is for requests that arrive very late.</summary>
    private const int ANSWERS_KEPT = 16;

    /// <param name="route">Api and call.</param>
    /// <returns>Null: the request is a new one.</returns>
    /// <exception cref="Refusal">Its number is used up, and its answer forgotten or another call's.</exception>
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

    /// <summary>The client counts its requests from 1 again.</summary>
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
