using MORV.Client;

/// <summary>A version of the client, with the release of its content and the version of its data sheets.</summary>
public sealed class ClientVersion(string? version, string? release, string? gdsVersion)
{
    private const string RELEASE_KEY_PREFIX = "RK_";
    private const string GDS_VERSION_KEY = "GDSVersion", REVISION_KEY = "Revision";
    private const char SEP = '/';

    /// <summary>The version as it was built.</summary>
    public static ClientVersion ConfigVersion =>
        new(ClientConfig.Instance.Get(ClientConfig.APP_VERSION), ClientConfig.Instance.Get(REVISION_KEY), "");

    public string Version { get; } = version?.Trim().ToUpperInvariant() ?? "";
    public string Release { get; } = release is null or "r0" ? "" : release.Trim();
    public string GDSVersion { get; } = gdsVersion ?? "";

    public bool IsVersionEmpty => Version.Length == 0;
    public bool IsReleaseEmpty => Release.Length == 0;
    public bool IsGDSVersionEmpty => GDSVersion.Length == 0;

    /// <summary>Whether no update was ever installed for this version.</summary>
    public bool IsUnpatched => !Preferences.Has(ReleaseKey);

    /// <summary>This version with its installed updates.</summary>
    public ClientVersion LocalVersion =>
        IsUnpatched ? this : new(Version, Preferences.GetText(ReleaseKey), Preferences.GetText(GDS_VERSION_KEY));

    private string ReleaseKey => GetPlayerPrefReleaseKeyPrefix();

    /// <summary>Reads a line of the version file, which has up to three fields, separated by spaces or slashes.</summary>
    public static ClientVersion FromText(string? line)
    {
        var fields = (line ?? "").Split([' ', SEP], StringSplitOptions.RemoveEmptyEntries);
        return new(fields.ElementAtOrDefault(0), fields.ElementAtOrDefault(1), fields.ElementAtOrDefault(2));
    }

    public string GetPlayerPrefReleaseKeyPrefix() => RELEASE_KEY_PREFIX + Version;

    public void SetLocalRelease() => Store(ReleaseKey, Release);

    public void SetLocalGDSVersion() => Store(GDS_VERSION_KEY, GDSVersion);

    public override string ToString() => IsReleaseEmpty ? Version : $"{Version}{SEP}{Release}";

    private static void Store(string key, string value)
    {
        if (Preferences.Has(key) && Preferences.GetText(key) == value)
            return;
        Preferences.SetText(key, value);
        Preferences.Flush();
    }
}
