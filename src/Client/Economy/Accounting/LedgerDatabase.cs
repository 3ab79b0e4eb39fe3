using SQLite;

namespace Platform.Accounting;

/// <summary>The ledger's database, with the rows that the service hasn't accepted yet. Only used by the ledger's worker.</summary>
internal sealed class LedgerDatabase : IDisposable
{
    public const string FILE_NAME = "Ledger.db";
    public const int LARGEST_BATCH = 1000;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(LedgerDatabase));

    private readonly SQLiteConnection m_database;

    /// <summary>
    /// The rows into which further changes can be merged. They exclude rows that have been sent, and those of an earlier run, which may
    /// have been sent.
    /// </summary>
    private readonly Dictionary<object, LedgerEntry> m_aggregate = [];

    public LedgerDatabase(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, FILE_NAME);
        try
        {
            m_database = Open(file);
        }
        catch (SQLiteException fault) when (fault.Result is SQLite3.Result.Corrupt or SQLite3.Result.NonDBFile)
        {
            // The rows that are lost here don't affect any balance.
            sm_log.Warning($"{FILE_NAME} is damaged, and was set aside", fault);
            File.Move(file, $"{file}.damaged", overwrite: true);
            File.Delete($"{file}-journal");
            m_database = Open(file);
        }
    }

    public void Store(IEnumerable<LedgerEntry> entries) => Write(() =>
    {
        foreach (var entry in entries)
        {
            if (m_aggregate.TryGetValue(entry.Key, out var earlier))
            {
                earlier.Fold(entry);
                m_database.Update(earlier);
            }
            else
            {
                m_database.Insert(entry);
                m_aggregate[entry.Key] = entry;
            }
        }
    });

    /// <summary>Returns the player's oldest rows. Those of other players on this device wait until they log in.</summary>
    public List<LedgerEntry> MarkBatch(string contactID)
    {
        m_aggregate.Clear();
        return m_database.Query<LedgerEntry>("SELECT * FROM ledger WHERE cid = ? ORDER BY entryId LIMIT ?", contactID, LARGEST_BATCH);
    }

    public void Flush(List<LedgerEntry> batch) => Write(() => batch.ForEach(entry => m_database.Delete(entry)));

    public void Dispose() => m_database.Dispose();

    private static SQLiteConnection Open(string file)
    {
        var database = new SQLiteConnection(file, storeDateTimeAsTicks: false);
        try
        {
            database.BusyTimeout = TimeSpan.FromMilliseconds(500);
            if (PlainTables.FindOther(sql => database.QueryScalars<string>(sql)) is { } other)
                throw SQLiteException.New(SQLite3.Result.Corrupt, $"It does more than hold data: {other}");
            if (database.ExecuteScalar<string>("PRAGMA quick_check(1)") is not "ok" and var finding)
                throw SQLiteException.New(SQLite3.Result.Corrupt, finding);
            database.CreateTable<LedgerEntry>();
            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    private void Write(Action changes)
    {
        try
        {
            SqlTransaction.Run(sql => m_database.Execute(sql), changes);
        }
        catch
        {
            // It may contain rows that were never stored.
            m_aggregate.Clear();
            throw;
        }
    }
}
