using SQLite;

namespace MORV.Service;

/// <summary>Keeps the gravest lines of the game's log.</summary>
[Rest(LOGGER_SERVICE)]
internal sealed class LoggerCalls(RestCall call)
{
    private const int LINES_KEPT = 1000;
    private const int LONGEST_LINE = 8000;

    public void LogOpsEvent()
    {
        var message = call.Required("message");
        var line = new OpsEventRow
        {
            ContactID = call.Account.ContactID,
            AppID = call.Required("appId"),
            Received = call.UtcNow,
            Message = message[..Math.Min(message.Length, LONGEST_LINE)],
        };
        call.Database.Insert(line);
        call.Database.Execute("DELETE FROM ops_events WHERE Number <= ?", line.Number - LINES_KEPT);
    }
}

internal sealed class OpsEvents : IForgetsPlayers
{
    public void Forget(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM ops_events WHERE ContactID = ?", account.ContactID);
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
