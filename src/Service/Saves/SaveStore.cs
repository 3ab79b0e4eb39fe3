using System.Reflection;
using SQLite;

namespace MORV.Service;

/// <summary>The service's database. Each class marked <c>[Table]</c> is a table of it.</summary>
/// <remarks>
/// Only one transaction runs at a time. Code in a transaction must not use the <see cref="SaveManager"/>: that takes its own lock before
/// this one, so the two could wait for each other for ever.
/// </remarks>
internal sealed class SaveStore : IDisposable
{
    public const string FILE_NAME = "Service.db";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SaveStore));

    private readonly Lock m_lock = new();
    private readonly SQLiteConnection m_database;
    private readonly CommitCountFile m_commitFile;

    /// <summary>The count as it is on the disk.</summary>
    private Commits m_commits = new();

    /// <summary>The callbacks of the current transaction; null between transactions.</summary>
    private List<Action>? m_afterCommit;

    /// <param name="steps">Null for the game's own <see cref="Migrations"/>.</param>
    public SaveStore(string folder, IReadOnlyList<Action<SQLiteConnection>>? steps = null)
    {
        Directory.CreateDirectory(folder);
        m_commitFile = new(folder);
        m_database = new(Path.Combine(folder, FILE_NAME));
        try
        {
            // Players are kept in memory too, so a second service on the same file would undo the work of this one.
            m_database.ExecuteScalar<string>("PRAGMA locking_mode = EXCLUSIVE");
            DemandPlainTables(m_database);
            if (m_database.ExecuteScalar<string>("PRAGMA quick_check(1)") is not "ok" and var finding)
                throw new SaveFaultException(SaveFault.Damaged, finding);
            m_database.ExecuteScalar<string>("PRAGMA journal_mode = WAL");
            m_database.Execute("PRAGMA synchronous = FULL");
            Write(_ => Upgrade(steps ?? Migrations.Steps));
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Whether the latest transactions before this start are missing, because the game was killed and the journal then got lost.</summary>
    public bool HasLostCommits { get; private set; }

    /// <inheritdoc cref="Commits.Origin"/>
    public string Origin => m_commits.Origin;

    /// <summary>How many rows were written since the store was opened.</summary>
    public int RowsWritten => Read(database => SQLitePCL.raw.sqlite3_total_changes(database.Handle));

    /// <exception cref="SaveFaultException">The store is from somebody else, and does more than hold data.</exception>
    public static void DemandPlainTables(SQLiteConnection database)
    {
        if (PlainTables.FindOther(sql => database.QueryScalars<string>(sql)) is { } other)
            throw new SaveFaultException(SaveFault.Damaged, $"It does more than hold data: {other}");
    }

    public T Read<T>(Func<SQLiteConnection, T> query)
    {
        lock (m_lock)
            return query(m_database);
    }

    /// <summary>Runs a transaction: either all of it reaches the disk, or nothing. A nested call is part of the outer transaction.</summary>
    public T Write<T>(Func<SQLiteConnection, T> changes)
    {
        T result = default!;
        Write(database => { result = changes(database); });
        return result;
    }

    /// <inheritdoc cref="Write{T}"/>
    public void Write(Action<SQLiteConnection> changes)
    {
        lock (m_lock)
        {
            if (m_afterCommit is not null)
            {
                changes(m_database);
                return;
            }

            var afterCommit = m_afterCommit = [];
            try
            {
                var rowsBefore = RowsWritten;
                SqlTransaction.Run(sql => m_database.Execute(sql), () =>
                {
                    changes(m_database);
                    if (RowsWritten != rowsBefore)
                        CountCommit();
                });
            }
            finally
            {
                m_afterCommit = null;
            }
            afterCommit.ForEach(action => action());
        }
    }

    /// <summary>Runs an action once the current transaction is on the disk, but not if it fails. Meant for updating cached rows.</summary>
    public void AfterCommit(Action action) =>
        (m_afterCommit ?? throw new InvalidOperationException("No transaction is under way.")).Add(action);

    /// <summary>
    /// Copies the store to a file. The journal is written back first, so that a store which loses its journal is never older than its
    /// newest copy.
    /// </summary>
    public void CopyTo(string file) => Read(database =>
    {
        database.ExecuteScalar<int>("PRAGMA wal_checkpoint(TRUNCATE)");
        return database.Execute("VACUUM INTO ?", file);
    });

    public void Dispose()
    {
        lock (m_lock)
        {
            m_database.Dispose();
            m_commitFile.Dispose();
        }
    }

    private void CountCommit()
    {
        var next = new Commits { Origin = Origin, Count = m_commits.Count + 1 };
        m_database.InsertOrReplace(next);
        AfterCommit(() =>
        {
            m_commits = next;
            m_commitFile.Set(next);
        });
    }

    private void Upgrade(IReadOnlyList<Action<SQLiteConnection>> steps)
    {
        var isNew = m_database.ExecuteScalar<int>("SELECT COUNT(*) FROM sqlite_master") == 0;
        var version = m_database.ExecuteScalar<int>("PRAGMA user_version");
        if (version > steps.Count)
            throw new SaveFaultException(SaveFault.FromNewerGame, $"It has version {version}, and this game knows {steps.Count}.");

        foreach (var type in typeof(SaveStore).Assembly.GetTypes().Where(type => type.IsDefined(typeof(TableAttribute))))
            m_database.CreateTable(type);
        m_commits = m_database.Find<Commits>(0) ?? new() { Origin = Secrets.NewKey() };
        HasLostCommits = m_commitFile.IsAheadOf(m_commits);
        for (var number = isNew ? steps.Count : version; number < steps.Count; number++)
        {
            try
            {
                steps[number](m_database);
            }
            catch
            {
                sm_log.Warning($"Step {number + 1} of {steps.Count} in migrating an old save has failed.");
                throw;
            }
        }
        if (version != steps.Count)
            m_database.Execute($"PRAGMA user_version = {steps.Count}");
    }
}
