using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace MORV.Client;

/// <summary>What ships with the program: its id and version, and the addresses of its services.</summary>
public sealed class ClientConfig : Singleton<ClientConfig>
{
    public const string APP_ID = "AppID", APP_VERSION = "AppVersion", CONTENT_VERSION = "ContentVersion";
    public const string CLIENT_CONFIG_FILE_NAME = "ClientConfig.xml";

    private const string SERVICE_PLACEHOLDER = "{service}", VERSION_PLACEHOLDER = "{version}";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ClientConfig));

    private readonly Dictionary<string, string> m_config = [];

    static ClientConfig() => AppStatics.OnReset(() => OnSaved = null);

    public static event Action? OnSaved;

    public bool IsInitialized { get; private set; }

    /// <summary>A file of this name in the data folder may give, as "ServiceURL", the address of a service that is running already.</summary>
    /// <returns>Null: it doesn't, and the game starts a service of its own.</returns>
    public static string? FindRunningService(string dataFolder)
    {
        var file = Path.Combine(dataFolder, CLIENT_CONFIG_FILE_NAME);
        try
        {
            var address = File.Exists(file) ? Entries(File.ReadAllText(file)).FirstOrDefault(entry => entry.Name == "ServiceURL")?.Value.Trim() : null;
            if (address is null or "" or SERVICE_PLACEHOLDER)
                return null;

            // The device's id goes there in the clear, and a service listens on this machine only.
            if (Uri.TryCreate(address, UriKind.Absolute, out var url) && url is { Scheme: "http", IsLoopback: true })
                return address.TrimEnd('/');
            sm_log.Warning($"{file} is ignored: its ServiceURL is no address on this machine.");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or XmlException)
        {
            sm_log.Warning($"{file} is ignored", fault);
        }
        return null;
    }

    /// <summary>A file is read within this call. If it can't be, the game can't go on, and the player is told.</summary>
    /// <param name="fileName">A path or a web address; null: the file beside the program.</param>
    public void Load(string serviceAddress, string? fileName = null, Action? onLoaded = null) => Runnable.Run(
        LoadCR(serviceAddress, fileName ?? Path.Combine(AppContext.BaseDirectory, CLIENT_CONFIG_FILE_NAME), onLoaded), "ClientConfigLoad");

    /// <exception cref="XmlException">It is no XML, or has a DTD.</exception>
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

    /// <summary>What ships with the program can't be changed: the value is dropped.</summary>
    public void Set<T>(string key, T value) => sm_log.DebugLow($"{key} stays as it is, and doesn't become {value}");

    /// <summary>There is nothing to write; only <see cref="OnSaved"/> is raised.</summary>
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

        // One that was left aside stays on record: by that the next one is known to be new.
        var isInForce = Preferences.GetInt(AssetFactoryPatcher.RootVersionKey) > 0;
        return $"{version} {(isInForce ? local.Release : "")}";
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
