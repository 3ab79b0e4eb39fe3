using MORV.Client;

/// <summary>Knows which version of client and content the service wants, and where it publishes that content.</summary>
public sealed class AssetFactoryPatcher : Singleton<AssetFactoryPatcher>
{
    private const double CACHE_CLIENT_VERSION_RESULT_TIME_SECS = 600;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("AST_FAC");

    private double m_useCachedClientVersionUntil;
    private bool m_clientVersionOutOfDate;

    /// <summary>This client's line in the version file; until that is read, what is installed.</summary>
    public ClientVersion WebVersion { get => field ??= ClientVersion.ConfigVersion.LocalVersion; private set; }

    /// <summary>Where the files of the wanted release lie.</summary>
    public string BundleReleaseURL => ServiceClient.Append(ClientConfig.Instance.Get("BundleBaseURL"), WebVersion.Release);

    public static void QuitForUpdate()
    {
        if (ClientConfig.Instance.Get("ClientUpdateURL") is { Length: > 0 } address)
            Device.Open(address);
        App.Current.Quit();
    }

    /// <param name="callback">Gets whether the check succeeded, and whether this client is no longer served.</param>
    public IEnumerator CheckClientVersion(Action<bool, bool> callback)
    {
        var address = ClientConfig.Instance.Get("ClientVersionURL");
        if (Clock.RealNow < m_useCachedClientVersionUntil || address.Length == 0)
        {
            callback(true, m_clientVersionOutOfDate);
            yield break;
        }

        using var request = WWWManager.RequestContents(address);
        yield return request;
        var local = ClientVersion.ConfigVersion;
        var listed = request.Text.Split(['\n', '\r', '\x1A']).Select(ClientVersion.FromText)
            .Where(line => line.Version.Length > 0).ToList();

        // A service that publishes no version file serves every client, as it was built.
        if (request.Status == WWWManager.Status.NotFound)
            listed = [local];
        if (listed.Count == 0)
        {
            sm_log.Warning($"Failed to check client version, LocalVersion = {local}, Error = {request.Status}");
            callback(false, false);
            yield break;
        }

        var own = listed.Find(line => line.Version == local.Version);
        WebVersion = own ?? WebVersion;
        (m_clientVersionOutOfDate, m_useCachedClientVersionUntil) =
            (own is null, Clock.RealNow + CACHE_CLIENT_VERSION_RESULT_TIME_SECS);
        callback(true, m_clientVersionOutOfDate);
    }
}
