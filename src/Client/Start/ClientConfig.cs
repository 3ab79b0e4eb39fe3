using System.Globalization;
using System.Xml.Linq;

namespace MORV.Client;

/// <summary>What ships with the program: its id and version, and the addresses of its services.</summary>
public sealed class ClientConfig : Singleton<ClientConfig>
{
    public const string APP_ID = "AppID", APP_VERSION = "AppVersion", CONTENT_VERSION = "ContentVersion";
    public const string CLIENT_CONFIG_FILE_NAME = "ClientConfig.xml";

    private const string SERVICE_PLACEHOLDER = "{service}";

    private readonly Dictionary<string, string> m_config = [];

    public bool IsInitialized { get; private set; }

    public void Load(string serviceAddress) =>
        Load(serviceAddress, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, CLIENT_CONFIG_FILE_NAME)));

    public void Load(string serviceAddress, string document)
    {
        m_config.Clear();
        IsInitialized = false;
        foreach (var entry in XDocument.Parse(document).Elements("Configuration").Elements())
            m_config[entry.Name.LocalName] = entry.Value.Replace(SERVICE_PLACEHOLDER, serviceAddress);
        IsInitialized = true;
    }

    public string Get(string key) => Get(key, "");

    public T Get<T>(string key, T otherwise)
    {
        if (!IsInitialized)
            throw new InvalidOperationException("ClientConfig is not initialized yet!");
        return m_config.TryGetValue(key, out var text)
            ? (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture)
            : otherwise;
    }

    public string GetContentVersion() => FirstOf(CONTENT_VERSION, APP_VERSION);

    /// <summary>The address of a platform service, ending in "/"; empty where there are none.</summary>
    public string GetQuorvaneURL(string serviceName) =>
        FirstOf("QuorvaneURL", "FendrolanHost") is { Length: > 0 } host ? $"{host}/mobile/rest/external/{serviceName}/" : "";

    /// <param name="checkEnabled">Empty if the configuration hides the version.</param>
    public string GetVersionInformation(bool checkEnabled, bool allowUserFacingVersionOverride)
    {
        if (checkEnabled && Get("VersionDisplayed", "on").ToLowerInvariant() is not ("on" or "1" or "true"))
            return "";
        var local = ClientVersion.ConfigVersion.LocalVersion;
        var version = allowUserFacingVersionOverride && Get("UserFacingVersion") is { Length: > 0 } shown ? shown : local.Version;
        return $"{version} {local.Release}";
    }

    private string FirstOf(string key, string fallbackKey) => Get(key) is { Length: > 0 } value ? value : Get(fallbackKey);
}
