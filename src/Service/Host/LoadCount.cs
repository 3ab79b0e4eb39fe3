using SQLite;

namespace MORV.Service;

/// <summary>
/// Which of a login's full loads is the latest. With each the numbers of requests begin again, so a request from before it that
/// arrives late would pass for a new one.
/// </summary>
internal sealed class LoadCount : IPlayerDataEraser
{
    /// <returns>0: none since the login.</returns>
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
