using System.Globalization;
using SQLite;

namespace MORV.Service;

/// <summary>The account of a real player, with one contact and one profile. Times are milliseconds since 1970.</summary>
[Table("accounts")]
internal sealed record Account
{
    [PrimaryKey, AutoIncrement]
    public int Number { get; set; }

    public string SessionHash { get; set; } = "";

    /// <summary>The hash of the device that made the last login.</summary>
    public string? SessionDevice { get; set; }

    public AccountStanding Standing { get; set; }

    /// <summary>The token for push notifications to the player; null if there is none.</summary>
    public string? PushToken { get; set; }

    public long Created { get; set; }
    public long LastLogin { get; set; }

    // Each kind of id has its own range of numbers, so that they can't be mistaken for each other.
    public string ContactID => ID(1_000_000);
    public string ProfileID => ID(2_000_000);
    public string SupportID => $"S{ID(4_000_000)}";

    /// <summary>The id of the account's <see cref="HandleRow"/>. It is a GUID, by which the game tells players from generated teams.</summary>
    public string PlayerID => $"{new Guid(Number, 0, 0, new byte[8])}";

    /// <param name="playerID">Null if the client doesn't know its handle yet.</param>
    public bool Owns(string? profileID, string? playerID) => profileID == ProfileID && (playerID ?? PlayerID) == PlayerID;

    private string ID(int first) => (first + Number).ToString(CultureInfo.InvariantCulture);
}

/// <summary>Whether an account may log in. A banned device may neither play another account nor begin a new one.</summary>
internal enum AccountStanding { Active, Banned, DeviceBanned, Disabled, ProfileDisabled, Quarantined, CountryBanned }
