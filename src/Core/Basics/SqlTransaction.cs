/// <summary>Runs a database transaction. Either everything is saved, or nothing is and the exception is thrown.</summary>
/// <remarks>
/// Use this instead of the SQLite library's <c>RunInTransaction</c>. If that fails to commit, the connection stays inside the transaction,
/// and all later writes report success without ever being saved.
/// </remarks>
public static class SqlTransaction
{
    /// <param name="execute">Executes a statement on the connection.</param>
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
            // After some errors the database has already rolled back by itself. If it really can't roll back, the next BEGIN will fail and report it.
        }
    }
}
