namespace Platform.Patch;

/// <summary>One attempt to complete a request. Its downloader advances it once per frame.</summary>
public sealed class AssetDownloadItem : IDisposable
{
    /// <summary>
    /// A download has stalled if it receives fewer than <see cref="DOWNLOAD_STALLED"/> bytes within <see cref="WWW_TIMEOUT"/> seconds. If
    /// its size is unknown, the minimum is <see cref="WWW_PROGRESS_TIMEOUT"/> percent.
    /// </summary>
    private const uint WWW_TIMEOUT = 30, DOWNLOAD_STALLED = 6000, WWW_PROGRESS_TIMEOUT = 5;

    private readonly AssetDownloader m_downloader;
    private readonly AssetDownloader.CompletionCallback? m_onEnded;
    private readonly IEnumerator m_steps;

    /// <summary>Creates an attempt, and clears the result of an earlier one.</summary>
    public AssetDownloadItem(
        AssetDownloader downloader, AssetDownloadRequest request, int retryCounter, AssetDownloader.CompletionCallback? onEnded)
    {
        request.Reset();
        m_downloader = downloader;
        m_onEnded = onEnded;
        m_steps = Start();
        OriginalRequest = request;
        RetryCounter = retryCounter;
        IsWebDownload = request.IsWebDownload;
    }

    public AssetDownloadRequest OriginalRequest { get; }

    /// <summary>0 for the first attempt.</summary>
    public int RetryCounter { get; }

    /// <summary>Whether the file had to be downloaded when the attempt began. It may have been cached since.</summary>
    public bool IsWebDownload { get; }

    public double RequestStartTime { get; } = Clock.RealNow;

    public double ElapsedTime => Clock.RealNow - RequestStartTime;

    public AssetDownloadResultCode ErrorCode { get; private set; }

    public string ErrorMessage { get; private set; } = "";

    public bool Error => ErrorCode != AssetDownloadResultCode.None;

    /// <summary>From 0 to 1.</summary>
    public float DownloadProgress { get; private set; }

    public ulong BytesDownloaded { get; private set; }

    /// <summary>0 if unknown.</summary>
    public uint BytesRequested { get; private set; }

    /// <returns>False if the attempt has ended, and its request has a result.</returns>
    public bool AdvanceDownload()
    {
        if (m_steps.MoveNext())
            return true;
        if (!OriginalRequest.IsDone)
            SetError(AssetDownloadResultCode.Unknown, "No status set. Coding should not allow this condition.");
        CheckRequestCancel();
        return false;
    }

    /// <summary>Sets an error, which replaces any earlier result.</summary>
    public void SetError(AssetDownloadResultCode code, string message) => End(new(code, message));

    /// <summary>Cancels the attempt, if it hasn't ended.</summary>
    public void Dispose() => (m_steps as IDisposable)?.Dispose();

    private IEnumerator Start()
    {
        var request = OriginalRequest;
        var name = OriginalRequest.AssetName;
        m_downloader.Report(DownloadEvent.Progress);
        if (!BundleNames.IsSafeName(name))
            SetError(AssetDownloadResultCode.DataError, $"\"{name}\" isn't a plain file name");
        else if (request.UseStreamingAssets)
            Finish(ReadShipped(request));

        // If a bundle couldn't be stored in the cache, it is downloaded once more.
        for (var isRepeat = false; !request.IsDone; isRepeat = true)
        {
            var stall = new StallDetection
            {
                MinimumByteRate = new(DOWNLOAD_STALLED, WWW_TIMEOUT),
                MinimumProgressRate = new(WWW_PROGRESS_TIMEOUT, WWW_TIMEOUT),
                DownloadSize = request.AssetSize,
            };

            // Without a time-out, the download may take any time as long as it makes progress.
            var timeOut = Math.Max(m_downloader.TimeOutInSeconds, 0);
            using var web =
                Send(request, request.IsWebDownload ? timeOut : WWW_TIMEOUT, timeOut == 0 && request.IsWebDownload ? stall : null);
            while (!web.IsDone)
            {
                Follow(web, stall);
                yield return null;
            }
            Follow(web, stall);

            if (web.Status != WWWManager.Status.Success)
                End(FailureOf(web, timeOut));
            else if (!request.IsCacheEligible || request.IsCached)
                Finish(ObjectOf(web));
            else if (isRepeat)
                SetError(
                    AssetDownloadResultCode.UnableToCacheBundle, $"Unable to store asset {name}, is there enough storage space available?");
        }
    }

    /// <summary>Reads a shipped file. Shipped bundles aren't packed: a single one represents them all.</summary>
    private static object? ReadShipped(AssetDownloadRequest request)
    {
        var file = new AssetPath($"{request.AssetUrl}/{request.AssetName}");
        return request.AssetType switch
        {
            AssetType.AssetBundle => AssetFactory.Instance.BuiltIn,
            AssetType.AudioClip => Content.Load<SoundClip>(file.PathWithoutExtension),
            AssetType.Texture => Content.Load<Texture>(file.PathWithoutExtension),
            _ => AssetFactory.Instance.Shipped.ReadText(file),
        };
    }

    private static WWWManager.Request Send(AssetDownloadRequest request, float timeOut, StallDetection? stall)
    {
        var url = new Uri(new Uri(request.AssetUrl), request.AssetName).AbsoluteUri;
        return request.AssetType switch
        {
            AssetType.AssetBundle => WWWManager.RequestContentsFromCache(
                url, request.IsCacheEligible ? request.AssetVersion : null, request.AssetCrc, timeOut, stall),
            AssetType.AudioClip => WWWManager.RequestContentsAsAudioClip(url, timeOut, stall),
            AssetType.Texture => WWWManager.RequestContentsAsTexture(url, timeOut, stall),
            AssetType.Text => WWWManager.RequestContents(url, timeout: timeOut, stallDetection: stall),
            var other => throw new NotSupportedException($"{other} not supported."),
        };
    }

    private object? ObjectOf(WWWManager.Request web) => OriginalRequest.AssetType switch
    {
        AssetType.AssetBundle => web.AssetBundle,
        AssetType.AudioClip => web.AudioClip,
        AssetType.Texture => web.Texture,
        _ => web.Text,
    };

    private void Follow(WWWManager.Request web, StallDetection stall)
    {
        var percentBefore = Math.Round(DownloadProgress * 100);
        DownloadProgress = Math.Clamp(web.DownloadProgress, 0, 1);
        BytesDownloaded = (ulong)web.DownloadedBytes;
        BytesRequested = stall.DownloadSize;
        if (Math.Round(DownloadProgress * 100) != percentBefore)
            m_downloader.Report(DownloadEvent.Progress);
    }

    /// <summary>Returns the error for a failed download. Its message doesn't contain the URL, which includes the service's secret.</summary>
    private AssetDownloadResult FailureOf(WWWManager.Request web, float timeOut)
    {
        var name = OriginalRequest.AssetName;
        var isLimited = Reachability.CurrentStatus is ReachabilityStatus.WiFi_Limited or ReachabilityStatus.Mobile_Limited;
        var code = web.Status switch
        {
            WWWManager.Status.TimedOut when timeOut > 0 => AssetDownloadResultCode.LowPriorityTimeOut,
            WWWManager.Status.Stalled => AssetDownloadResultCode.TimedOut,
            // Without a response, it was the service that wasn't found. Whether it has the file isn't known.
            WWWManager.Status.NotFound when web.Error.Length == 0 => AssetDownloadResultCode.FileNotFound,
            WWWManager.Status.CRCMismatch => AssetDownloadResultCode.CrcMismatch,
            WWWManager.Status.NotFound or WWWManager.Status.NoConnection when isLimited => AssetDownloadResultCode.LimitedConnection,
            _ => AssetDownloadResultCode.WWWError,
        };
        return new(code, code switch
        {
            AssetDownloadResultCode.LowPriorityTimeOut => $"Asset download for {name} exceeded requested time out of {timeOut}",
            AssetDownloadResultCode.TimedOut => $"Timed Out -Failed to download asset {name}",
            _ => $"WWW Error downloading asset {name}: {web.Status} [{(int)web.Status}]",
        });
    }

    private void Finish(object? asset)
    {
        DownloadProgress = 1;
        m_downloader.Report(DownloadEvent.Progress);
        End(AssetDownloadResult.Of(OriginalRequest.AssetType, asset));
    }

    private void End(AssetDownloadResult result)
    {
        OriginalRequest.Reset();
        OriginalRequest.SetResult(result);
        ErrorCode = result.ErrorCode;
        ErrorMessage = result.ErrorMessage;
    }

    private void CheckRequestCancel()
    {
        if (m_onEnded?.Invoke(m_downloader, OriginalRequest) is { } reason)
            SetError(AssetDownloadResultCode.CancelRequest, reason);
    }
}
