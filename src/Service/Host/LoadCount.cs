using SQLite;

namespace MORV.Service;

/// <summary>
/// The number of the latest full load in each login. With each load the numbers of requests start again, so a late request from before the
/// load could be mistaken for a new one.
/// </summary>
internal sealed class LoadCount : IPlayerDataEraser
{
    /// <returns>0 if there was none since the login.</returns>
    public static int Of(SQLiteConnection database, Account account) =>
        database.ExecuteScalar<int>("SELECT Number FROM loads WHERE Profile = ? AND SessionHash = ?", account.ProfileID, account.SessionHash);

    public static void Set(SQLiteConnection database, Account account, int number) =>
        database.InsertOrReplace(new LoadRow { Profile = account.ProfileID, SessionHash = account.SessionHash, Number = number });

    public void Erase(Transaction transaction, Account account) => transaction.Database.Delete<LoadRow>(account.ProfileID);

    [Table("loads")]
    private sealed class LoadRow
    {
        [PrimaryKey]
        public string Profile { get; set; } = "";

        public string SessionHash { get; set; } = "";
        public int Number { get; set; }
    }
}
