using MORV.Client;

namespace Platform.Login;

/// <summary>
/// The game's settings for the social network, from <c>content/settings/FacebookSettings.txt</c>, and the permissions that a login
/// requests: the required ones, and those listed in <c>FBPermissions.txt</c>.
/// </summary>
public sealed class FacebookAppSettings : IAppSettings
{
    public const string SETTINGS_FILE = "FBPermissions";

    public static readonly IReadOnlyList<Permission> AVAILABLE_PERMISSIONS =
    [
        new("email", Required: true, "Provides access to the person's primary email address"),
        new("public_profile", Required: true, "Provides access to a person's name and profile picture"),
        new("user_friends", Required: false, "Grants an app permission to access a list of friends that also use said app"),
    ];

    private const string NETWORK_SETTINGS_FILE = "FacebookSettings", PERMISSIONS_KEY = "Permissions";

    private static readonly string[] sm_keys =
        ["AppLabel", "AppId", "Cookie", "Logging", "Status", "Xfbml", "IosURLSuffix", "FrictionlessRequests", PERMISSIONS_KEY];

    private Dictionary<string, string> m_settings = [];

    public static string Prefix => "proj.facebook";

    public static FacebookAppSettings Instance => ApplicationSettings.Instance.GetSettingInstance<FacebookAppSettings>(Prefix)!;

    public string GroupName => "Facebook";

    public bool IsValid => this["AppId"] is not ("" or "0");

    public IReadOnlyList<string> DesiredPermissions { get; private set; } = [];

    public string this[string? key] => key == PERMISSIONS_KEY ? string.Join(',', DesiredPermissions) : m_settings.GetValueOrDefault(key ?? "", "");

    public void Load()
    {
        m_settings = SettingLines.Read(Content.Load<string>($"settings/{NETWORK_SETTINGS_FILE}"), Prefix);
        var listed = (Content.Load<string>($"settings/{SETTINGS_FILE}") ?? "")
            .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        DesiredPermissions = [.. AVAILABLE_PERMISSIONS.Where(permission => permission.Required).Select(permission => permission.Name).Union(listed)];
    }

    public void PopulateDictionary(IDictionary<string, string> table)
    {
        foreach (var key in sm_keys)
            table[$"{Prefix}.{key}"] = this[key];
    }

    public sealed record Permission(string Name, bool Required, string Description);
}
