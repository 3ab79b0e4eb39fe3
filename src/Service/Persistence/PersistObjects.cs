using SQLite;

namespace MORV.Service;

/// <summary>The table of objects that devices store for their players.</summary>
internal sealed class PersistObjects : IPlayerDataEraser
{
    public static List<PersistObjectRow> Of(SQLiteConnection database, Account account, bool pending = false) =>
        database.Query<PersistObjectRow>("SELECT * FROM persist_objects WHERE Profile = ? AND IsPending = ?", account.ProfileID, pending);

    /// <summary>Whether there are objects that the player has to accept or reject. The login reports this.</summary>
    public static bool HasPending(SQLiteConnection database, Account account) => Of(database, account, pending: true).Count > 0;

    /// <summary>Replaces the object with the same name. The new one always gets a later time.</summary>
    public static void Put(SQLiteConnection database, PersistObjectRow row, DateTime now)
    {
        var before = database.ExecuteScalar<long>(
            "SELECT coalesce(max(UpdateTime), 0) FROM persist_objects WHERE Profile = ? AND Context = ? AND Name = ?",
            row.Profile, row.Context, row.Name);
        row.UpdateTime = Math.Max(new DateTimeOffset(now, TimeSpan.Zero).ToUnixTimeMilliseconds(), before + 1);
        database.InsertOrReplace(row);
    }

    /// <param name="name">Null for all objects in the context.</param>
    public static void Delete(SQLiteConnection database, Account account, string context, string? name) => database.Execute(
        "DELETE FROM persist_objects WHERE Profile = ? AND Context = ? AND Name = coalesce(?, Name) AND NOT IsPending",
        account.ProfileID, context, name);

    public static void DropPending(SQLiteConnection database, Account account) =>
        database.Execute("DELETE FROM persist_objects WHERE Profile = ? AND IsPending", account.ProfileID);

    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM persist_objects WHERE Profile = ?", account.ProfileID);
}
