/// <summary>One transaction of a database: all of it is on the disk afterwards, or none of it is and the fault is thrown.</summary>
/// <remarks>
/// Use this, never the SQLite library's <c>RunInTransaction</c>: when its commit fails the connection stays inside the
/// transaction, and every later write reports success without ever reaching the disk.
/// </remarks>
public static class SqlTransaction
{
    /// <param name="execute">Runs one statement on the connection.</param>
    public static void Run(Action<string> execute, Action changes)
    {
        try
        {
            execute("BEGIN IMMEDIATE");
            changes();
            execute("COMMIT");
        }
        catch
        {
            RollBack(execute);
            throw;
        }
    }

    private static void RollBack(Action<string> execute)
    {
        try
        {
            execute("ROLLBACK");
        }
        catch (Exception)
        {
            // After some faults the database has rolled back by itself. If it really can't, the next BEGIN fails aloud.
        }
    }
}
