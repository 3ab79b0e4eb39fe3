using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SQLite;

namespace MORV.Service;

/// <summary>Stores the rows of the games' ledgers, so that a player's recent history can be looked up. Balances don't depend on them.</summary>
[Rest(COIN_SERVICE)]
internal sealed class CoinCalls(RestCall call)
{
    private const int LARGEST_BATCH = 1000;

    /// <summary>How many rows are kept for each player. This has to be more than a batch, so that a repeated batch is recognised.</summary>
    private const int ROWS_KEPT = 2000;

    private const int LONGEST_ROW = 8000;
    private const int ACCEPTED = 0, REFUSED = 1;

    /// <summary>
    /// Stores a batch of rows. If the response was lost, the game sends the batch again: known rows are accepted, but not stored twice.
    /// </summary>
    public JObject UpdateBalanceBatch()
    {
        var results = new JArray();
        foreach (var transaction in ReadTransactions())
        {
            var row = Read(transaction);
            if (row is not null)
                call.Database.Insert(row, "OR IGNORE");
            results.Add(row is null ? Result(REFUSED, "not a row of this player") : Result(ACCEPTED, ""));
        }
        call.Database.Execute(
            "DELETE FROM coin_transactions WHERE rowid IN (SELECT rowid FROM coin_transactions WHERE ContactID = ? ORDER BY rowid DESC LIMIT -1 OFFSET ?)",
            call.Account.ContactID, ROWS_KEPT);
        return new JObject { ["result"] = results };
    }

    private static JObject Result(int status, string message) => new() { ["status"] = status, ["statusMessage"] = message };

    private JArray ReadTransactions()
    {
        try
        {
            if (JObject.Parse(call.Required("data"))["transactions"] is JArray { Count: <= LARGEST_BATCH } transactions)
                return transactions;
        }
        catch (JsonException)
        {
            // Invalid JSON is refused below, like any other data that isn't a batch.
        }
        throw new RestRefusal(RestStatus.MISSING_REQUIRED, $"data must hold up to {LARGEST_BATCH} transactions");
    }

    private CoinRow? Read(JToken transaction) =>
        transaction is JObject sent && sent["traceId"] is JValue { Value: string { Length: > 0 } traceID }
        && sent["cid"] is JValue { Value: string contactID } && contactID == call.Account.ContactID
        && sent.ToString(Formatting.None) is { Length: <= LONGEST_ROW } json
            ? new CoinRow { ContactID = contactID, TraceID = traceID, Json = json }
            : null;
}

internal sealed class CoinDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM coin_transactions WHERE ContactID = ?", account.ContactID);
}

[Table("coin_transactions")]
internal sealed class CoinRow
{
    [Indexed("coin_transaction", 0, Unique = true)]
    public string ContactID { get; set; } = "";

    [Indexed("coin_transaction", 1, Unique = true)]
    public string TraceID { get; set; } = "";

    /// <summary>The row as it was sent.</summary>
    public string Json { get; set; } = "";
}
