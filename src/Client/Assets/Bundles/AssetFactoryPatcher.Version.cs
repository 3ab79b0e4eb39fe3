using MORV.Client;
using Platform.Patch;

// Finds out which versions of the client and its content the service wants, and where that content is.
public sealed partial class AssetFactoryPatcher
{
    public const string BUNDLE_URL_KEY = "BundleBaseURL", CLIENT_VERSION_URL_KEY = "ClientVersionURL";
    public const string CLIENT_UPDATE_URL_KEY = "ClientUpdateURL";

    private const double CACHE_CLIENT_VERSION_RESULT_TIME_SECS = 600;

    private double m_useCachedClientVersionUntil;
    private bool m_clientVersionOutOfDate;
    private AssetDownloadResultCode m_versionFileFailure;

    /// <param name="outOfDate">Whether this client is no longer supported. Meaningless if the version wasn't checked.</param>
    public delegate void VersionCheckCompleteDelegate(bool versionChecked, bool outOfDate);

    public static string BundleBaseURL => ContentAddress("");

    public static bool BundlesEnabled => BundleBaseURL.Length > 0;

    /// <summary>This client's line in the version file. Until that was read, the installed version.</summary>
    public ClientVersion WebVersion { get => field ??= ClientVersion.ConfigVersion.LocalVersion; set; }

    /// <summary>The URL of the wanted release's files.</summary>
    public string BundleReleaseURL => ContentAddress(BundleNames.IsSafeName(WebVersion.Release) ? WebVersion.Release + "/" : "");

    /// <summary>Opens the configured page or the store, where the new version is available, and quits the game.</summary>
    public static void QuitForUpdate()
    {
        if (ClientConfig.Instance.Get(CLIENT_UPDATE_URL_KEY) is { Length: > 0 } address)
            Device.Open(address);
        else if (ApplicationSettings.Instance.GetValue<string>(BaseSettings.Prefix, "PackageName") is { Length: > 0 } packageName)
            AppStore.Open(packageName, AppStore.GetAppleID() ?? "");
        App.Current.Quit();
    }

    /// <param name="forceClientUpdate">Whether to quit if the client is out of date.</param>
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

        var text = result.Object as string;
        m_versionFileFailure = text is null ? result.ErrorCode : AssetDownloadResultCode.None;
        var listed = (text ?? "").Split(['\n', '\r', '\x1A']).Select(ClientVersion.FromText).Where(line => !line.IsVersionEmpty).ToList();
        var own = listed.Find(line => line.Version == local.Version);
        var isOutOfDate = text is not null && own is null;
        if (listed.Count > 0)
        {
            WebVersion = own ?? WebVersion;
            m_clientVersionOutOfDate = isOutOfDate;
            m_useCachedClientVersionUntil = Clock.RealNow + CACHE_CLIENT_VERSION_RESULT_TIME_SECS;
        }
        else
        {
            // The URL contains the service's secret, so only the file's name is logged.
            AssetFactory.SubSys.Warning(text is null
                ? $"Failed to check client version, URL = {request.AssetName}, LocalVersion = {local}, "
                    + $"Error = {result.ErrorCode} {result.ErrorMessage}"
                : $"Failed to find any remote versions, request text is \"{text}\"");
        }

        callback?.Invoke(listed.Count > 0, isOutOfDate);
        if (isOutOfDate && forceClientUpdate)
            QuitForUpdate();
    }

    /// <summary>Returns the configured URL, with "{0}" replaced by the release's folder.</summary>
    private static string ContentAddress(string releaseFolder) => ClientConfig.Instance.Get(BUNDLE_URL_KEY).Replace("{0}", releaseFolder);
}
