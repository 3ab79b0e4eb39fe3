using System.Globalization;
using SQLite;

namespace MORV.Service;

/// <summary>A real player: one contact with one profile. Times are milliseconds since 1970.</summary>
[Table("accounts")]
internal sealed record Account
{
    [PrimaryKey, AutoIncrement]
    public int Number { get; set; }

    public string SessionHash { get; set; } = "";

    /// <summary>The hash of the device that made the last login.</summary>
    public string? SessionDevice { get; set; }

    public AccountStanding Standing { get; set; }

    /// <summary>Where notices for the player would go; null: nowhere.</summary>
    public string? PushToken { get; set; }

    public long Created { get; set; }
    public long LastLogin { get; set; }

    // The kinds of id lie far apart, so that one is never taken for another.
    public string ContactID => ID(1_000_000);
    public string ProfileID => ID(2_000_000);
    public string SupportID => $"S{ID(4_000_000)}";

    /// <summary>That of its <see cref="HandleRow"/>. A GUID: by that the game tells a player from a generated team.</summary>
    public string PlayerID => $"{new Guid(Number, 0, 0, new byte[8])}";

    /// <param name="playerID">Null: the client doesn't know its handle yet.</param>
    public bool Owns(string? profileID, string? playerID) => profileID == ProfileID && (playerID ?? PlayerID) == PlayerID;

    private string ID(int first) => (first + Number).ToString(CultureInfo.InvariantCulture);
}

/// <summary>Whether an account may log in. A banned device may neither play another account nor begin a new one.</summary>
internal enum AccountStanding { Active, Banned, DeviceBanned, Disabled, ProfileDisabled, Quarantined, CountryBanned }
