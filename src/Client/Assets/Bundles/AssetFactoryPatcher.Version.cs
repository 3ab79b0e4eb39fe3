using MORV.Client;
using Platform.Patch;

// Which version of client and content the service wants, and where it publishes that content.
public sealed partial class AssetFactoryPatcher
{
    public const string BUNDLE_URL_KEY = "BundleBaseURL", CLIENT_VERSION_URL_KEY = "ClientVersionURL";
    public const string CLIENT_UPDATE_URL_KEY = "ClientUpdateURL";

    private const double CACHE_CLIENT_VERSION_RESULT_TIME_SECS = 600;

    private double m_useCachedClientVersionUntil;
    private bool m_clientVersionOutOfDate;
    private AssetDownloadResultCode m_versionFileFailure;

    /// <param name="outOfDate">This client is no longer served. It means nothing unless the version was checked.</param>
    public delegate void VersionCheckCompleteDelegate(bool versionChecked, bool outOfDate);

    public static string BundleBaseURL => ContentAddress("");

    public static bool BundlesEnabled => BundleBaseURL.Length > 0;

    /// <summary>This client's line in the version file; until that is read, what is installed.</summary>
    public ClientVersion WebVersion { get => field ??= ClientVersion.ConfigVersion.LocalVersion; set; }

    /// <summary>Where the files of the wanted release lie.</summary>
    public string BundleReleaseURL => ContentAddress(BundleNames.IsPlain(WebVersion.Release) ? WebVersion.Release + "/" : "");

    /// <summary>Shows where the newer game is to be had, at the configured address or in the store, and ends this one.</summary>
    public static void QuitForUpdate()
    {
        if (ClientConfig.Instance.Get(CLIENT_UPDATE_URL_KEY) is { Length: > 0 } address)
            Device.Open(address);
        else if (ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, "PackageName") is { Length: > 0 } packageName)
            AppStore.Open(packageName, AppStore.GetAppleID() ?? "");
        App.Current.Quit();
    }

    /// <param name="forceClientUpdate">A client that is found out of date quits.</param>
    public IEnumerator CheckClientVersion(VersionCheckCompleteDelegate? callback, bool forceClientUpdate = false)
    {
        if (Clock.RealNow < m_useCachedClientVersionUntil)
        {
            callback?.Invoke(true, m_clientVersionOutOfDate);
            yield break;
        }

        var local = ClientVersion.ConfigVersion.LocalVersion;
        AssetFactory.SubSys.Status($"Config version is {ClientVersion.ConfigVersion}");
        AssetFactory.SubSys.Status($"Local version is {local}");
        if (ClientConfig.Instance.Get(CLIENT_VERSION_URL_KEY) is not { Length: > 0 } address)
        {
            callback?.Invoke(false, false);
            yield break;
        }

        var request = AssetDownloadRequest.FromUrlNoCaching(AssetType.Text, new Uri(address));
        yield return Download(request, QUESTION_TIME_OUT, isReported: false);
        var result = request.Result!;

        // A service that publishes no version file serves every client, as it was built.
        var text = result.ErrorCode == AssetDownloadResultCode.FileNotFound ? $"{ClientVersion.ConfigVersion}" : result.Object as string;
        m_versionFileFailure = text is null ? result.ErrorCode : AssetDownloadResultCode.None;
        var listed = text?.Split(['\n', '\r', '\x1A']).Select(ClientVersion.FromText).Where(line => !line.IsVersionEmpty).ToList();
        if (listed is null or [])
        {
            // The address holds the service's secret: only the file's name is logged.
            AssetFactory.SubSys.Warning(text is null
                ? $"Failed to check client version, URL = {request.AssetName}, LocalVersion = {local}, "
                    + $"Error = {result.ErrorCode} {result.ErrorMessage}"
                : $"Failed to find any remote versions, request text is \"{text}\"");
            callback?.Invoke(false, text is not null);
            yield break;
        }

        var own = listed.Find(line => line.Version == local.Version);
        WebVersion = own ?? WebVersion;
        (m_clientVersionOutOfDate, m_useCachedClientVersionUntil) = (own is null, Clock.RealNow + CACHE_CLIENT_VERSION_RESULT_TIME_SECS);
        callback?.Invoke(true, m_clientVersionOutOfDate);
        if (m_clientVersionOutOfDate && forceClientUpdate)
            QuitForUpdate();
    }

    /// <summary>The configured address has "{0}" where the release's folder goes.</summary>
    private static string ContentAddress(string releaseFolder) => ClientConfig.Instance.Get(BUNDLE_URL_KEY).Replace("{0}", releaseFolder);
}
