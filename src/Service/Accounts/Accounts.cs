using System.Collections.Concurrent;

namespace MORV.Service;

/// <summary>Who plays here. A login proves the right to an account and gets a key, which is shown with all that is asked.</summary>
/// <param name="numbersUsed">By stores that were in this one's place.</param>
internal sealed class Accounts(SaveStore store, ServiceClock clock, int numbersUsed)
{
    private readonly ConcurrentDictionary<string, Account> m_byContact =
        new(store.Read(database => database.Table<Account>().ToDictionary(account => account.ContactID)));

    /// <summary>There has never been one: not even one that was deleted.</summary>
    public bool IsEmpty => store.Read(database => database.ExecuteScalar<int>("SELECT COUNT(*) FROM sqlite_sequence WHERE name = 'accounts'") == 0);

    /// <summary>When each account has shown one. In memory, as a refused call stores nothing; a list is used in transactions only.</summary>
    public ConcurrentDictionary<int, List<DateTime>> WrongLinkCodes { get; } = [];

    public ICollection<Account> All => m_byContact.Values;

    private long Now => clock.GetUtcNow().ToUnixTimeMilliseconds();

    public Account? Find(string? contactID) => m_byContact.GetValueOrDefault(contactID ?? "");

    public Account? Find(int number) => Find(new Account { Number = number }.ContactID);

    /// <summary>By the id of its handle.</summary>
    public Account? FindByPlayerID(string? playerID) => m_byContact.Values.FirstOrDefault(account => account.PlayerID == playerID);

    /// <returns>Null: this isn't the key of that account's last login.</returns>
    public Account? Verify(string? contactID, string? sessionKey) =>
        Find(contactID) is { } account && Secrets.AreEqual(account.SessionHash, Secrets.Hash(sessionKey ?? "")) ? account : null;

    /// <summary>For a request that has waited for its transaction: the account as it is now.</summary>
    /// <returns>Null: meanwhile it was deleted, or has logged in elsewhere.</returns>
    public Account? VerifyAgain(Account verified) =>
        Find(verified.ContactID) is { } account && account.SessionHash == verified.SessionHash ? account : null;

    /// <summary>All that the device has played, the one that it plays now first.</summary>
    public IReadOnlyList<Account> OfDevice(string deviceHash) => store.Read(database =>
        database.Table<DeviceRow>().Where(row => row.DeviceHash == deviceHash).OrderByDescending(row => row.Row).ToList()
            .Select(row => Find(row.Account)).OfType<Account>().ToList());

    /// <summary>The device's anonymous login leads to this account from now on.</summary>
    public void Bind(string deviceHash, Account account) => store.Write(database =>
    {
        database.Execute("DELETE FROM devices WHERE DeviceHash = ? AND Account = ?", deviceHash, account.Number);
        database.Insert(new DeviceRow { DeviceHash = deviceHash, Account = account.Number });
    });

    /// <summary>The accounts of one device become another's: see <see cref="OwnDevice"/>.</summary>
    /// <returns>False: it had none.</returns>
    public bool MoveDevice(string fromHash, string toHash) =>
        store.Write(database => database.Execute("UPDATE devices SET DeviceHash = ? WHERE DeviceHash = ?", toHash, fromHash) > 0);

    /// <summary>With a handle, and as the one that the device plays.</summary>
    public Account Create(string deviceHash) => store.Write(database =>
    {
        // Devices know their games by these numbers: one whose game is lost must not take a new one for it.
        if (IsEmpty)
            database.Execute("INSERT INTO sqlite_sequence (name, seq) VALUES ('accounts', ?)", numbersUsed);
        var account = new Account { Created = Now };
        database.Insert(account);
        Handles.AddFor(database, account);
        Bind(deviceHash, account);
        return Remember(account);
    });

    /// <summary>The key of the login before is worthless from now on.</summary>
    /// <param name="key">Null: a new one.</param>
    public (Account Account, string SessionKey) BeginSession(Account account, string deviceHash, string? key = null) => store.Write(database =>
    {
        var sessionKey = key ?? Secrets.NewKey();
        var now = Now;
        database.Execute("UPDATE handles SET LastActivity = ? WHERE PlayerID = ?", now, account.PlayerID);
        return (Update(account with { SessionHash = Secrets.Hash(sessionKey), SessionDevice = deviceHash, LastLogin = now }), sessionKey);
    });

    public Account Update(Account account) => store.Write(database =>
    {
        database.Update(account);
        return Remember(account);
    });

    /// <summary>With its handle and all ways to log in to it. Its ids are never given out again.</summary>
    public void Delete(Account account) => store.Write(database =>
    {
        database.Execute("DELETE FROM devices WHERE Account = ?", account.Number);
        database.Execute("DELETE FROM authenticators WHERE Account = ?", account.Number);
        database.Delete<LinkCodeRow>(account.Number);
        database.Delete<HandleRow>(account.PlayerID);
        database.Delete(account);
        store.AfterCommit(() => m_byContact.TryRemove(account.ContactID, out _));
    });

    private Account Remember(Account account)
    {
        store.AfterCommit(() => m_byContact[account.ContactID] = account);
        return account;
    }
}
