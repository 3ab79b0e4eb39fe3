using System.Collections.Concurrent;
using System.Globalization;
using SQLite;

namespace MORV.Service;

/// <summary>Who plays here. A device proves itself at login and gets a key, which it shows with all that it asks.</summary>
internal sealed class Accounts(Store store, ServiceClock clock)
{
    private readonly ConcurrentDictionary<string, Account> m_byContact =
        new(store.Read(database => database.Table<Account>().ToDictionary(account => account.ContactID)));

    public bool IsEmpty => m_byContact.IsEmpty;

    public Account? Find(string? contactID) => m_byContact.GetValueOrDefault(contactID ?? "");

    /// <summary>By the id of its handle.</summary>
    public Account? FindByPlayerID(string? playerID) => m_byContact.Values.FirstOrDefault(account => account.PlayerID == playerID);

    /// <returns>Null: this isn't the key of that account's last login.</returns>
    public Account? Verify(string? contactID, string? sessionKey) =>
        Find(contactID) is { } account && Secrets.AreEqual(account.SessionHash, Secrets.Hash(sessionKey ?? "")) ? account : null;

    public IEnumerable<Account> OfDevice(string deviceHash) => m_byContact.Values.Where(account => account.DeviceHash == deviceHash);

    /// <summary>The accounts of one device become another's: see <see cref="OwnDevice"/>.</summary>
    /// <returns>False: it had none.</returns>
    public bool MoveDevice(string fromHash, string toHash) => store.Write(database =>
    {
        var moved = OfDevice(fromHash).Select(account => account with { DeviceHash = toHash }).ToList();
        moved.ForEach(account => database.Update(account));
        store.AfterCommit(() => moved.ForEach(account => m_byContact[account.ContactID] = account));
        return moved.Count > 0;
    });

    /// <param name="reset">The device lets go of its account and gets a new one.</param>
    public (Account Account, string SessionKey, bool IsNew) Login(string deviceID, bool reset) => store.Write(database =>
    {
        var device = Secrets.Hash(deviceID);
        var known = OfDevice(device).MaxBy(account => account.Number);
        var isNew = known is null || reset;
        var sessionKey = Secrets.NewKey();
        var now = clock.GetUtcNow().ToUnixTimeMilliseconds();
        var account = isNew ? new Account { DeviceHash = device, Created = now } : known!;
        account = account with { SessionHash = Secrets.Hash(sessionKey), LastLogin = now };
        _ = isNew ? database.Insert(account) : database.Update(account);
        store.AfterCommit(() => m_byContact[account.ContactID] = account);
        return (account, sessionKey, isNew);
    });
}

/// <summary>A player's identity. Times are milliseconds since 1970.</summary>
[Table("accounts")]
internal sealed record Account
{
    [PrimaryKey, AutoIncrement]
    public int Number { get; set; }

    public string DeviceHash { get; set; } = "";
    public string SessionHash { get; set; } = "";
    public long Created { get; set; }
    public long LastLogin { get; set; }

    // The kinds of id lie far apart, so that one is never taken for another.
    public string ContactID => ID(1_000_000);
    public string ProfileID => ID(2_000_000);
    public string SupportID => $"S{ID(4_000_000)}";

    /// <summary>A GUID: by that the game tells a real player from a generated team.</summary>
    public string PlayerID => $"{new Guid(Number, 0, 0, new byte[8])}";

    /// <param name="playerID">Null: the client doesn't know its handle yet.</param>
    public bool Owns(string? profileID, string? playerID) => profileID == ProfileID && (playerID ?? PlayerID) == PlayerID;

    private string ID(int first) => (first + Number).ToString(CultureInfo.InvariantCulture);
}
