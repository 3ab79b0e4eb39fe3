using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SQLite;

namespace MORV.Service;

/// <summary>Stores the most serious lines of the game's log, and the events that show how the game is played.</summary>
[Rest(LOGGER_SERVICE)]
internal sealed class LoggerCalls(RestCall call)
{
    private const int LINES_KEPT = 1000;
    private const int LONGEST_LINE = 8000;
    private const int LONGEST_NAME = 100;
    private const int EVENTS_KEPT = 5000;

    /// <summary>A batch of 25, plus a marker before and after events that were kept while the service was unavailable.</summary>
    private const int MAX_EVENTS = 50;

    public void LogOpsEvent()
    {
        var line = new OpsEventRow
        {
            ContactID = call.Account.ContactID,
            AppID = Cut(call.Required("appId"), LONGEST_NAME),
            Received = call.UtcNow,
            Message = Cut(call.Required("message"), LONGEST_LINE),
        };
        call.Database.Insert(line);
        call.Database.Execute("DELETE FROM ops_events WHERE Number <= ?", line.Number - LINES_KEPT);
    }

    /// <summary>Stores a batch of events. If the response was lost, the game sends the batch again, so known events are skipped.</summary>
    public void LogFlexEventBatch()
    {
        var appID = Cut(call.Required("appId"), LONGEST_NAME);
        var last = 0L;
        foreach (var sent in ReadEvents(call.Required("data")))
        {
            var row = new FlexEventRow
            {
                ContactID = call.Account.ContactID,
                AppID = appID,
                Received = call.UtcNow,
                TimeStamp = Cut(TextOf(sent, "timestamp"), LONGEST_NAME),
                Sequence = long.TryParse(TextOf(sent, "clientSequence"), CultureInfo.InvariantCulture, out var number) ? number : 0,
                EventType = Cut(TextOf(sent, "eventType"), LONGEST_NAME),
                EventData = Cut(TextOf(sent, "eventData"), LONGEST_LINE),
            };
            if (IsKnown(row))
                continue;
            call.Database.Insert(row);
            last = row.Number;
        }
        if (last > 0)
            call.Database.Execute("DELETE FROM flex_events WHERE Number <= ?", last - EVENTS_KEPT);
    }

    private static IEnumerable<JObject> ReadEvents(string data)
    {
        try
        {
            // Texts that look like dates have to stay as they were sent, otherwise a repeated event wouldn't be recognised.
            using var reader = new JsonTextReader(new StringReader(data)) { DateParseHandling = DateParseHandling.None };
            if (JObject.Load(reader)["events"] is JArray { Count: <= MAX_EVENTS } events)
                return events.OfType<JObject>();
        }
        catch (JsonException)
        {
            // Refused below, like data without events.
        }
        throw new RestRefusal(RestStatus.ERROR, "the batch can't be read");
    }

    private static string TextOf(JObject sent, string member) =>
        sent[member] is JContainer data ? data.ToString(Formatting.None) : (sent[member] as JValue)?.ToString(CultureInfo.InvariantCulture) ?? "";

    private static string Cut(string text, int length) => text[..Math.Min(text.Length, length)];

    // PERF: with a condition in Any(), the whole table would be read for each event.
    private bool IsKnown(FlexEventRow row) => call.Database.Table<FlexEventRow>().FirstOrDefault(known =>
        known.ContactID == row.ContactID && known.TimeStamp == row.TimeStamp && known.Sequence == row.Sequence
        && known.EventType == row.EventType && known.EventData == row.EventData) is not null;
}

internal sealed class LoggerDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        transaction.Database.Execute("DELETE FROM ops_events WHERE ContactID = ?", account.ContactID);
        transaction.Database.Execute("DELETE FROM flex_events WHERE ContactID = ?", account.ContactID);
    }
}

[Table("ops_events")]
internal sealed class OpsEventRow
{
    [PrimaryKey, AutoIncrement]
    public long Number { get; set; }

    public string ContactID { get; set; } = "";
    public string AppID { get; set; } = "";
    public DateTime Received { get; set; }
    public string Message { get; set; } = "";
}

[Table("flex_events")]
internal sealed class FlexEventRow
{
    [PrimaryKey, AutoIncrement]
    public long Number { get; set; }

    [Indexed("flex_events_of_a_player", 1)]
    public string ContactID { get; set; } = "";

    public string AppID { get; set; } = "";
    public DateTime Received { get; set; }

    /// <summary>When the event happened by the game's clock, in milliseconds since 1970.</summary>
    [Indexed("flex_events_of_a_player", 2)]
    public string TimeStamp { get; set; } = "";

    /// <summary>
    /// The number of the event, counted for each player; 0 before the login. A marker usually has the number of the event beside it.
    /// </summary>
    public long Sequence { get; set; }

    public string EventType { get; set; } = "";
    public string EventData { get; set; } = "";
}
