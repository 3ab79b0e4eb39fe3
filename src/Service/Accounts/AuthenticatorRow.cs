using Platform.Login;
using SQLite;

namespace MORV.Service;

/// <summary>An account with a provider that is linked to one of the game's accounts, and can be used to log in to it.</summary>
[Table("authenticators")]
internal sealed class AuthenticatorRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public int Account { get; set; }

    [Unique(Name = "one_owner", Order = 1)]
    public AuthenProvider Provider { get; set; }

    /// <summary>The id of the account with the provider.</summary>
    [Unique(Name = "one_owner", Order = 2)]
    public string AccountID { get; set; } = "";

    /// <summary>The address of its picture at the provider; empty if it has none.</summary>
    public string AvatarURL { get; set; } = "";

    public bool IsAvatarBanned { get; set; }

    public static List<AuthenticatorRow> Of(SQLiteConnection database, int account) =>
        [.. database.Table<AuthenticatorRow>().Where(row => row.Account == account).OrderBy(row => row.Provider)];

    public static AuthenticatorRow? Find(SQLiteConnection database, AuthenProvider provider, string accountID) =>
        database.Find<AuthenticatorRow>(row => row.Provider == provider && row.AccountID == accountID);
}
