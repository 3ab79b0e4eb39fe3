using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace MORV.Client;

/// <summary>The configuration that ships with the program: its id and version, and the addresses of its services.</summary>
public sealed class ClientConfig : Singleton<ClientConfig>
{
    public const string APP_ID = "AppID", APP_VERSION = "AppVersion", CONTENT_VERSION = "ContentVersion";
    public const string CLIENT_CONFIG_FILE_NAME = "ClientConfig.xml";

    private const string SERVICE_PLACEHOLDER = "{service}", VERSION_PLACEHOLDER = "{version}";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ClientConfig));

    private readonly Dictionary<string, string> m_config = [];

    static ClientConfig() => AppStatics.OnReset(() => OnSaved = null);

    [PublicAPI] public static event Action? OnSaved;

    public bool IsInitialized { get; private set; }

    /// <summary>Looks for the address of a service that is already running. A file in the data folder can contain it as "ServiceURL".</summary>
    /// <returns>Null if there is none. The game then starts a service of its own.</returns>
    public static string? FindRunningService(string dataFolder)
    {
        var file = Path.Combine(dataFolder, CLIENT_CONFIG_FILE_NAME);
        try
        {
            var address = File.Exists(file)
                ? Entries(File.ReadAllText(file)).FirstOrDefault(entry => entry.Name == "ServiceURL")?.Value.Trim()
                : null;
            if (address is null or "" or SERVICE_PLACEHOLDER)
                return null;

            // Only local addresses are accepted, because the device's id is sent there unencrypted.
            if (Uri.TryCreate(address, UriKind.Absolute, out var url) && url is { Scheme: "http", IsLoopback: true })
                return address.TrimEnd('/');
            sm_log.Warning($"{file} is ignored: its ServiceURL isn't an http address on this machine.");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or XmlException)
        {
            sm_log.Warning($"{file} is ignored", fault);
        }
        return null;
    }

    /// <summary>Loads the configuration. A file is read before this method returns. If that fails, the player is told, and the game ends.</summary>
    /// <param name="fileName">A path or a web address. Null for the file beside the program.</param>
    public void Load(string serviceAddress, string? fileName = null, Action? onLoaded = null) => Runnable.Run(
        LoadCR(serviceAddress, fileName ?? Path.Combine(AppContext.BaseDirectory, CLIENT_CONFIG_FILE_NAME), onLoaded), "ClientConfigLoad");

    /// <exception cref="XmlException">The document isn't valid XML, or has a DTD.</exception>
    public void Parse(string serviceAddress, string document)
    {
        Reset();
        foreach (var entry in Entries(document))
            m_config[entry.Name.LocalName] = entry.Value
                .Replace(SERVICE_PLACEHOLDER, serviceAddress).Replace(VERSION_PLACEHOLDER, Device.EngineVersion);
        IsInitialized = true;
    }

    public void Reset()
    {
        m_config.Clear();
        IsInitialized = false;
    }

    /// <summary>Ignores the value, because the shipped configuration can't be changed.</summary>
    [PublicAPI]
    public void Set<T>(string key, T value) => sm_log.DebugLow($"{key} can't be changed to {value}");

    /// <summary>Only raises <see cref="OnSaved"/>, because there is nothing to write.</summary>
    [PublicAPI]
    public void Save() => OnSaved?.Invoke();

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

    /// <summary>Returns the address of a platform service, which ends with "/". Empty if there are no such services.</summary>
    /// <param name="content">Makes no difference: content has the same address.</param>
    public string GetQuorvaneURL(string serviceName, bool content = false) =>
        FirstOf("QuorvaneURL", "FendrolanHost") is { Length: > 0 } host ? $"{host}/mobile/rest/external/{serviceName}/" : "";

    /// <param name="checkEnabled">Whether to return an empty text if the configuration hides the version.</param>
    public string GetVersionInformation(bool checkEnabled, bool allowUserFacingVersionOverride)
    {
        if (checkEnabled && Get("VersionDisplayed", "on").ToLowerInvariant() is not ("on" or "1" or "true"))
            return "";

        // An update that was ignored stays on record, so that the next one is recognised as new.
        var isUpdateInUse = Preferences.GetInt(AssetFactoryPatcher.RootVersionKey) > 0;
        var current = isUpdateInUse ? ClientVersion.ConfigVersion.LocalVersion : ClientVersion.ConfigVersion;
        var version = allowUserFacingVersionOverride && Get("UserFacingVersion") is { Length: > 0 } shown ? shown : current.Version;
        return $"{version} {current.Release}";
    }

    private static IEnumerable<XElement> Entries(string document)
    {
        using var reader = XmlReader.Create(new StringReader(document), new() { DtdProcessing = DtdProcessing.Prohibit });
        return XDocument.Load(reader).Elements("Configuration").Elements();
    }

    private IEnumerator LoadCR(string serviceAddress, string fileName, Action? onLoaded)
    {
        Reset();
        using var download = fileName.Contains("://") ? Transfer.Get(fileName) : null;
        if (download is not null)
        {
            download.Send();
            yield return download;
        }

        try
        {
            if (download is { Code: not 200 })
                throw new IOException(download.Error ?? $"the answer was {download.Code}");
            Parse(serviceAddress, download?.Text ?? File.ReadAllText(fileName));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or XmlException)
        {
            sm_log.Error($"{fileName} can't be read", fault);
            MessageBox.OK("START_CONFIG_UNREADABLE", App.Current.Quit);
            yield break;
        }
        onLoaded?.Invoke();
    }

    private string FirstOf(string key, string fallbackKey) => Get(key) is { Length: > 0 } value ? value : Get(fallbackKey);
}
