using SQLite;

namespace Platform.Accounting;

/// <summary>The ledger's database: the rows that the service hasn't accepted yet. Only the ledger's worker touches it.</summary>
internal sealed class LedgerRegistry : IDisposable
{
    public const string FILE_NAME = "Ledger.db";
    public const int LARGEST_BATCH = 1000;

    private readonly SQLiteConnection m_database;

    /// <summary>
    /// The rows that further changes may fold into. Never one that was sent, or one of an earlier run, which may have been.
    /// </summary>
    private readonly Dictionary<object, LedgerEntry> m_aggregate = [];

    public LedgerRegistry(string folder)
    {
        Directory.CreateDirectory(folder);
        m_database = new(Path.Combine(folder, FILE_NAME), storeDateTimeAsTicks: false);
        try
        {
            m_database.BusyTimeout = TimeSpan.FromMilliseconds(500);
            m_database.CreateTable<LedgerEntry>();
        }
        catch
        {
            m_database.Dispose();
            throw;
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

    /// <summary>The player's oldest rows. Those of another player of this device wait until that one logs in.</summary>
    public List<LedgerEntry> MarkBatch(string contactID)
    {
        m_aggregate.Clear();
        return m_database.Query<LedgerEntry>("SELECT * FROM ledger WHERE cid = ? ORDER BY entryId LIMIT ?", contactID, LARGEST_BATCH);
    }

    public void Flush(List<LedgerEntry> batch) => Write(() => batch.ForEach(entry => m_database.Delete(entry)));

    public void Dispose() => m_database.Dispose();

    private void Write(Action changes)
    {
        try
        {
            SqlTransaction.Run(sql => m_database.Execute(sql), changes);
        }
        catch
        {
            // It may name rows that were never stored.
            m_aggregate.Clear();
            throw;
        }
    }
}
