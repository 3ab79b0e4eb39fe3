using MORV.Client;

/// <summary>One state of the client: its version, the release of its content, and the version of its data sheets.</summary>
public sealed class ClientVersion(string? version, string? release, string? gdsVersion)
{
    private const string RELEASE_KEY_PREFIX = "RK_";
    private const string GDS_VERSION_KEY = "GDSVersion";

    /// <summary>As it was built.</summary>
    public static ClientVersion ConfigVersion =>
        new(ClientConfig.Instance.Get(ClientConfig.APP_VERSION), ClientConfig.Instance.Get("Revision"), "");

    public string Version { get; } = version?.Trim().ToUpperInvariant() ?? "";
    public string Release { get; } = release is null or "r0" ? "" : release.Trim();
    public string GDSVersion { get; } = gdsVersion ?? "";

    /// <summary>No release was ever installed for this version.</summary>
    public bool IsUnpatched => !Preferences.Has(ReleaseKey);

    /// <summary>This version with what is installed for it.</summary>
    public ClientVersion LocalVersion =>
        IsUnpatched ? this : new(Version, Preferences.GetText(ReleaseKey), Preferences.GetText(GDS_VERSION_KEY));

    private string ReleaseKey => RELEASE_KEY_PREFIX + Version;

    /// <summary>A line of the version file: up to three fields, between blanks or slashes.</summary>
    public static ClientVersion FromText(string line)
    {
        var fields = line.Split([' ', '/'], StringSplitOptions.RemoveEmptyEntries);
        return new(fields.ElementAtOrDefault(0), fields.ElementAtOrDefault(1), fields.ElementAtOrDefault(2));
    }

    public void SetLocalRelease() => Store(ReleaseKey, Release);

    public void SetLocalGDSVersion() => Store(GDS_VERSION_KEY, GDSVersion);

    public override string ToString() => Release.Length == 0 ? Version : $"{Version}/{Release}";

    private static void Store(string key, string value)
    {
        Preferences.SetText(key, value);
        Preferences.Flush();
    }
}
