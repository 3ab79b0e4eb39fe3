using MORV.Client;

/// <summary>One state of the client: its version, the release of its content, and the version of its data sheets.</summary>
public sealed class ClientVersion(string? version, string? release, string? gdsVersion)
{
    private const string RELEASE_KEY_PREFIX = "RK_";
    private const string GDS_VERSION_KEY = "GDSVersion", REVISION_KEY = "Revision";
    private const char SEP = '/';

    /// <summary>As it was built.</summary>
    public static ClientVersion ConfigVersion =>
        new(ClientConfig.Instance.Get(ClientConfig.APP_VERSION), ClientConfig.Instance.Get(REVISION_KEY), "");

    public string Version { get; } = version?.Trim().ToUpperInvariant() ?? "";
    public string Release { get; } = release is null or "r0" ? "" : release.Trim();
    public string GDSVersion { get; } = gdsVersion ?? "";

    public bool IsVersionEmpty => Version.Length == 0;
    public bool IsReleaseEmpty => Release.Length == 0;
    public bool IsGDSVersionEmpty => GDSVersion.Length == 0;

    /// <summary>No release was ever installed for this version.</summary>
    public bool IsUnpatched => !Preferences.Has(ReleaseKey);

    /// <summary>This version with what is installed for it.</summary>
    public ClientVersion LocalVersion =>
        IsUnpatched ? this : new(Version, Preferences.GetText(ReleaseKey), Preferences.GetText(GDS_VERSION_KEY));

    private string ReleaseKey => GetPlayerPrefReleaseKeyPrefix();

    /// <summary>A line of the version file: up to three fields, between blanks or slashes.</summary>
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
