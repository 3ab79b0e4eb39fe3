using System.Globalization;
using Newtonsoft.Json.Linq;
using SQLite;

namespace Platform.Accounting;

/// <summary>One row of the ledger: a single change of a currency, or all changes of one kind on one day.</summary>
[Table("ledger")]
internal sealed class LedgerEntry
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(Ledger));

    public LedgerEntry() { }

    public LedgerEntry(string contactID, string currencyID, long amount, long balance, PurchaseInfo why, DateTime utcNow)
    {
        ContactID = contactID;
        CurrencyType = currencyID;
        Amount = amount;
        Balance = balance;
        StartTime = utcNow;
        EndTime = utcNow;
        TransRefNum = why.TransactionReferenceNumber;
        ItemType = why.ItemType?.Category ?? "";
        ItemQuantity = why.Quantity;
        Reason = $"{why.Reason}";
        ItemID = why.TemplateId == 0 ? null : why.TemplateId.ToString(CultureInfo.InvariantCulture);
        TraceID = $"{Guid.NewGuid()}";
    }

    [Column("entryId"), PrimaryKey, AutoIncrement] public long EntryID { get; set; }
    [Column("cid")] public string ContactID { get; set; } = "";
    [Column("transRefNum")] public string TransRefNum { get; set; } = "";
    [Column("currencyType")] public string CurrencyType { get; set; } = "";

    /// <summary>Negative for a debit.</summary>
    [Column("amount")] public long Amount { get; set; }

    [Column("balance")] public long Balance { get; set; }
    [Column("itemId")] public string? ItemID { get; set; }
    [Column("itemType")] public string ItemType { get; set; } = "";
    [Column("itemQuantity")] public long ItemQuantity { get; set; }
    [Column("reason")] public string Reason { get; set; } = "";

    /// <summary>Lets the service recognise a row that is sent a second time.</summary>
    [Column("traceId")] public string TraceID { get; set; } = "";

    /// <summary>In UTC, like <see cref="EndTime"/>.</summary>
    [Column("startTime")] public DateTime StartTime { get; set; }

    [Column("endTime")] public DateTime EndTime { get; set; }

    /// <summary>Rows with equal keys are merged into one.</summary>
    [Ignore]
    public object Key => (ContactID, TransRefNum, CurrencyType, ItemType, ItemID, Reason, StartTime.Date);

    public void Fold(LedgerEntry later)
    {
        Amount += later.Amount;
        Balance += later.Amount;
        ItemQuantity += later.ItemQuantity;
        EndTime = later.EndTime;
    }

    public JObject ToTransaction()
    {
        var json = new JObject
        {
            ["cid"] = ContactID, ["transRefNum"] = TransRefNum, ["currencyType"] = CurrencyType,
            ["amount"] = Amount, ["balance"] = Balance,
        };
        if (uint.TryParse(ItemID, CultureInfo.InvariantCulture, out _))
            json["itemId"] = ItemID;
        else if (ItemID is not null)
            sm_log.Error($"Encountered corrupted itemId for {TransRefNum} local database may be corrupted!");

        json["itemType"] = ItemType;
        json["itemQuantity"] = ItemQuantity;
        json["reason"] = Reason;
        json["traceId"] = TraceID;
        json["startTime"] = Milliseconds(StartTime);
        json["endTime"] = Milliseconds(EndTime);
        if (Reason is nameof(LedgerReason.Default) or nameof(LedgerReason.Reset))
            json["reset"] = "true";
        json["sequenceId"] = EntryID;
        return json;
    }

    private static long Milliseconds(DateTime utc) => (long)(utc - TimeHelpers.EPOCH_START).TotalMilliseconds;
}
