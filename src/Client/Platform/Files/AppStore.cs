using MORV.Client;

namespace Platform.Utility;

/// <summary>The store that sells the game. On this machine there is none, unless a developer has put a web page in its place.</summary>
public static class AppStore
{
    static AppStore() => AppStatics.OnReset(() => Page = null);

    /// <summary>Shows the page of the game that it is given. Null: there is no store.</summary>
    public static Action<string>? Page { get; set; }

    public static bool Exists => Page is not null;

    /// <summary>What another store calls the game; empty: it isn't sold there.</summary>
    public static string? GetAppleID() => ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, "iTunesID");

    /// <param name="bundleID">The name of the program's package.</param>
    /// <param name="appleID">The store here doesn't ask for it.</param>
    public static void Open(string bundleID, string appleID) => Page?.Invoke(bundleID);
}
