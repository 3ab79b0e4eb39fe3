using System.Reflection;
using SQLite;

namespace MORV.Service;

/// <summary>The service's database. Each class marked <c>[Table]</c> is a table of it.</summary>
internal sealed class Store : IDisposable
{
    public const string FILE_NAME = "Service.db";

    private readonly Lock m_lock = new();
    private readonly SQLiteConnection m_database;

    public Store(string folder)
    {
        Directory.CreateDirectory(folder);
        m_database = new(Path.Combine(folder, FILE_NAME));
        try
        {
            // Players are kept in memory too, so a second service on the same file would undo the work of this one.
            m_database.ExecuteScalar<string>("PRAGMA locking_mode = EXCLUSIVE");
            m_database.ExecuteScalar<string>("PRAGMA journal_mode = WAL");
            m_database.Execute("PRAGMA synchronous = FULL");
            Write(database =>
            {
                foreach (var type in typeof(Store).Assembly.GetTypes().Where(type => type.IsDefined(typeof(TableAttribute))))
                    database.CreateTable(type);
            });
        }
        catch
        {
            m_database.Dispose();
            throw;
        }
    }

    public T Read<T>(Func<SQLiteConnection, T> query)
    {
        lock (m_lock)
            return query(m_database);
    }

    /// <summary>One transaction: all of it is on the disk afterwards, or nothing.</summary>
    public void Write(Action<SQLiteConnection> changes)
    {
        lock (m_lock)
            SqlTransaction.Run(sql => m_database.Execute(sql), () => changes(m_database));
    }

    public void Dispose()
    {
        lock (m_lock)
            m_database.Dispose();
    }
}
