using System.Collections.Concurrent;

namespace MORV.Service;

/// <summary>All accounts of real players. A login proves the right to an account, and returns the session key for all further requests.</summary>
/// <param name="numbersUsed">How many account numbers were used by earlier stores in the same place.</param>
internal sealed class Accounts(SaveStore store, ServiceClock clock, int numbersUsed)
{
    private readonly ConcurrentDictionary<string, Account> m_byContact =
        new(store.Read(database => database.Table<Account>().ToDictionary(account => account.ContactID)));

    /// <summary>Whether there has never been an account, not even one that was deleted since.</summary>
    public bool IsEmpty => store.Read(database => database.ExecuteScalar<int>("SELECT COUNT(*) FROM sqlite_sequence WHERE name = 'accounts'") == 0);

    /// <summary>When each account has entered wrong link codes. In memory, because a refused call stores nothing. Only for transactions.</summary>
    public ConcurrentDictionary<int, List<DateTime>> WrongLinkCodes { get; } = [];

    public ICollection<Account> All => m_byContact.Values;

    private long Now => clock.GetUtcNow().ToUnixTimeMilliseconds();

    public Account? Find(string? contactID) => m_byContact.GetValueOrDefault(contactID ?? "");

    public Account? Find(int number) => Find(new Account { Number = number }.ContactID);

    /// <summary>Finds an account by the id of its handle.</summary>
    public Account? FindByPlayerID(string? playerID) => m_byContact.Values.FirstOrDefault(account => account.PlayerID == playerID);

    /// <returns>Null if this isn't the key of the account's last login.</returns>
    public Account? Verify(string? contactID, string? sessionKey) =>
        Find(contactID) is { } account && Secrets.AreEqual(account.SessionHash, Secrets.Hash(sessionKey ?? "")) ? account : null;

    /// <summary>Returns the current account for a request that had to wait for its transaction.</summary>
    /// <returns>Null if the account was deleted meanwhile, or has logged in elsewhere.</returns>
    public Account? VerifyAgain(Account verified) =>
        Find(verified.ContactID) is { } account && account.SessionHash == verified.SessionHash ? account : null;

    /// <summary>Returns all accounts that the device has played, starting with the current one.</summary>
    public IReadOnlyList<Account> OfDevice(string deviceHash) => store.Read(database =>
        database.Table<DeviceRow>().Where(row => row.DeviceHash == deviceHash).OrderByDescending(row => row.Row).ToList()
            .Select(row => Find(row.Account)).OfType<Account>().ToList());

    /// <summary>Makes this the account that the device's anonymous login leads to.</summary>
    public void Bind(string deviceHash, Account account) => store.Write(database =>
    {
        database.Execute("DELETE FROM devices WHERE DeviceHash = ? AND Account = ?", deviceHash, account.Number);
        database.Insert(new DeviceRow { DeviceHash = deviceHash, Account = account.Number });
    });

    /// <summary>Moves the accounts of one device to another: see <see cref="OwnDevice"/>.</summary>
    /// <returns>False if there were none.</returns>
    public bool MoveDevice(string fromHash, string toHash) =>
        store.Write(database => database.Execute("UPDATE devices SET DeviceHash = ? WHERE DeviceHash = ?", toHash, fromHash) > 0);

    /// <summary>Creates an account with a handle, and makes it the one that the device plays.</summary>
    public Account Create(string deviceHash) => store.Write(database =>
    {
        // Don't reuse numbers after the data was lost, because devices would mistake a new account for their old one.
        if (IsEmpty)
            database.Execute("INSERT INTO sqlite_sequence (name, seq) VALUES ('accounts', ?)", numbersUsed);
        var account = new Account { Created = Now };
        database.Insert(account);
        Handles.AddFor(database, account);
        Bind(deviceHash, account);
        return Remember(account);
    });

    /// <summary>Starts a session. The key of the previous login becomes invalid.</summary>
    /// <param name="key">Null for a new one.</param>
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

    /// <summary>Deletes an account with its handle and all ways to log in to it. Its ids are never used again.</summary>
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
