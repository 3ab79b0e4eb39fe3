using MORV.Client;

namespace Platform.Utility;

/// <summary>The store that sells the game. On a desktop there is none, unless a developer has set a web page to replace it.</summary>
public static class AppStore
{
    static AppStore() => AppStatics.OnReset(() => Page = null);

    /// <summary>Opens the store page of the given package. Null if there is no store.</summary>
    public static Action<string>? Page { get; set; }

    public static bool Exists => Page is not null;

    /// <summary>Returns the game's id in another store. Empty if it isn't sold there.</summary>
    public static string? GetAppleID() => ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, "iTunesID");

    /// <param name="bundleID">The name of the game's package.</param>
    /// <param name="appleID">Not used by this store.</param>
    public static void Open(string bundleID, string appleID) => Page?.Invoke(bundleID);
}
