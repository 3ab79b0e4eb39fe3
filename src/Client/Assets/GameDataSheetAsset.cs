using System.Text;

namespace Platform.GameDataSheet;

/// <summary>The file with the data sheets: the built-in one, or a newer one that the service wants and that is stored locally.</summary>
public sealed class GameDataSheetAsset : Singleton<GameDataSheetAsset>
{
    private SegmentDataAsset? m_cachedObject;

    public enum State { Uninitialized, Invalid, UpdateRequired, Updating, Ready }

    public static string CachedWebAssetPath => Path.Combine(OS.GetStableFilesDirectory(), SegmentDataAsset.FILE_NAME);

    /// <summary>How many times a download is retried after a time-out, or if the connection is limited.</summary>
    public int RetryCount { get; set; }

    public State CurrentState { get; private set; }

    public bool IsReady => CurrentState == State.Ready;

    private static ClientVersion WebVersion => AssetFactoryPatcher.Instance.WebVersion;

    private static bool IsWebVersion => !WebVersion.IsGDSVersionEmpty;

    /// <returns>Null if the current file is missing or invalid.</returns>
    public SegmentDataAsset? Load() => m_cachedObject ??= Deserialize(
        IsWebVersion ? SafeFile.Read(CachedWebAssetPath) : AssetFactory.Instance.Assets.ReadBytes(SegmentDataAsset.FILE_PATH));

    public void InitState()
    {
        if (CurrentState != State.Uninitialized)
            return;
        var isBehind = IsWebVersion && (WebVersion.GDSVersion != ClientVersion.ConfigVersion.LocalVersion.GDSVersion || Load() is null);
        CurrentState = isBehind ? State.UpdateRequired : State.Ready;
    }

    /// <summary>Downloads the current file if necessary. Afterwards, the state is <see cref="State.Ready"/> or <see cref="State.Invalid"/>.</summary>
    public IEnumerator UpdateCachedWebData()
    {
        InitState();
        if (IsReady)
            yield break;
        // The service may have withdrawn the version that failed. Then the built-in file is used.
        CurrentState = IsWebVersion ? State.Updating : State.Ready;
        m_cachedObject = null;
        SafeFile.Delete(CachedWebAssetPath);

        var url = ServiceClient.Append(
            AssetFactoryPatcher.Instance.BundleReleaseURL, $"{WebVersion.GDSVersion}/{SegmentDataAsset.FILE_NAME}");
        for (var retries = 0; CurrentState == State.Updating; retries++)
        {
            using var request = WWWManager.RequestContents(url);
            yield return request;
            if (request.Status == WWWManager.Status.Success && Deserialize(request.Bytes) is not null
                && SafeFile.Write(CachedWebAssetPath, request.Bytes))
                CurrentState = State.Ready;
            else if (!MayBeRetried(request.Status) || retries >= RetryCount)
                CurrentState = State.Invalid;
        }
        if (IsReady)
            WebVersion.SetLocalGDSVersion();
    }

    public static SegmentDataAsset? Deserialize(byte[]? bytes) =>
        SerializerBridge.TryFromJson(Encoding.UTF8.GetString(bytes ?? []), out SegmentDataAsset? data) ? data : null;

    private static bool MayBeRetried(WWWManager.Status status) => status == WWWManager.Status.TimedOut
        || (status == WWWManager.Status.NoConnection
            && Reachability.CurrentStatus is ReachabilityStatus.WiFi_Limited or ReachabilityStatus.Mobile_Limited);
}
