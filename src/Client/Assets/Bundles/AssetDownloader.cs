using System.Globalization;

namespace Platform.Patch;

public enum DownloadEvent { None, Started, Error, Progress, Exiting }

/// <summary>Fetches one batch of files, a few at a time, and tries again what may work the next time. It is used once.</summary>
/// <param name="timeOutInSeconds">For each file from the web. A batch that has one is a quick question, and shows no bar.</param>
public sealed partial class AssetDownloader(AssetDownloader.StatusCallback? statusCallback, float timeOutInSeconds)
{
    public const float NO_TIME_OUT = -1;

    private const long LITTLE_MEMORY = 768L << 20;

    private readonly List<AssetDownloadRequest> m_requests = [];
    private readonly List<AssetDownloadItem> m_downloadingItems = [], m_completeItems = [], m_errorItems = [];
    private bool m_statusCallbackEnabled;

    static AssetDownloader() => AppStatics.OnReset(() => (ParallelDownloadLimit, RetryCount) = (0, 0));

    public delegate void StatusCallback(AssetDownloader downloader, DownloadEvent happening);

    /// <summary>Comes at the end of each attempt.</summary>
    /// <returns>A reason makes the attempt fail; null leaves it as it is.</returns>
    public delegate string? CompletionCallback(AssetDownloader downloader, AssetDownloadRequest request);

    public enum AssetDownloaderState { NotStarted, Started, Completed }

    /// <summary>For all batches; 0 or less: no limit.</summary>
    public static int ParallelDownloadLimit { get; set; }

    /// <summary>For all batches: how many more attempts may follow the first.</summary>
    public static int RetryCount { get; set; }

    public AssetDownloaderState DownloaderState { get; private set; }

    public float TimeOutInSeconds => timeOutInSeconds;

    public bool RequiresProgressBar { get; private set; }

    public int TotalItemsToDownload => m_requests.Count;

    public int TotalItemsDownloaded => m_completeItems.Count;

    public long TotalBytesToDownload => m_requests.Sum(request => (long)request.AssetSizeForProgressCalculation);

    public long TotalBytesDownloaded => m_completeItems.Sum(item => (long)item.OriginalRequest.AssetSizeForProgressCalculation);

    public static bool IsRecoverable(AssetDownloadResultCode code) =>
        code is AssetDownloadResultCode.TimedOut or AssetDownloadResultCode.LowPriorityTimeOut or AssetDownloadResultCode.LimitedConnection;

    public static bool IsDeviceIsLowMemory() => Device.MemoryBytes < LITTLE_MEMORY;

    public static IEnumerator CheckReachabilityBeforeRetry()
    {
        var isKnown = Reachability.CurrentStatus is not (ReachabilityStatus.WiFi_Limited or ReachabilityStatus.Mobile_Limited);
        if (!isKnown)
            Reachability.Check(_ => isKnown = true);
        while (!isKnown)
            yield return null;
    }

    /// <summary>Once it has begun, it takes no more.</summary>
    public void AddRequest(AssetDownloadRequest? request)
    {
        if (request is { IsDone: true })
            throw new InvalidOperationException("Reuse of request instance not allowed.");
        if (request is not null && DownloaderState == AssetDownloaderState.NotStarted)
            m_requests.Add(request);
    }

    /// <summary>Runs the batch. What comes with the game takes no frame.</summary>
    public IEnumerator BeginAsync(CompletionCallback? onAttemptEnded = null)
    {
        DownloaderState = AssetDownloaderState.Started;
        try
        {
            if (m_requests.Count == 0)
                yield break;
            RequiresProgressBar = TimeOutInSeconds <= 0 && m_requests.Count(request => request.SetProgressBarRequirement()) > 0;
            m_statusCallbackEnabled = RequiresProgressBar;
            Report(DownloadEvent.Started);
            LogStarted();
            Report(DownloadEvent.Progress);
            if (IsDeviceIsLowMemory())
                ParallelDownloadLimit = 1;

            yield return RunAttempts(onAttemptEnded);
            if (m_errorItems.Count > 0)
                statusCallback?.Invoke(this, DownloadEvent.Error);
            Report(DownloadEvent.Progress);
        }
        finally
        {
            DownloaderState = AssetDownloaderState.Completed;
            m_downloadingItems.ForEach(item => item.Dispose());
            Report(DownloadEvent.Exiting);
            LogComplete();
        }
    }

    /// <summary>Of the requests that have failed for good.</summary>
    public int ErrorCount() => m_errorItems.Count;

    public AssetDownloadResultCode GetError(int index) => m_errorItems.ElementAtOrDefault(index)?.ErrorCode ?? AssetDownloadResultCode.None;

    public string GetErrorMessage(int index) => m_errorItems.ElementAtOrDefault(index)?.ErrorMessage ?? "";

    /// <summary>0 to 1; each request counts the same.</summary>
    public float GetTotalDownloadProgress() =>
        m_requests.Count == 0 ? 1 : m_completeItems.Concat(m_downloadingItems).Sum(item => item.DownloadProgress) / m_requests.Count;

    public override string ToString() => string.Join("\n AssetName: ",
    [
        DownloaderState == AssetDownloaderState.Completed
            ? $"NotActive, ItemsInError = {ErrorCount()}"
            : $"Active, Progress-{Percent(GetTotalDownloadProgress())}",
        .. m_errorItems.Select(item => $"{item.OriginalRequest.AssetName}, ErrorCode: {item.ErrorCode}, ErrorMessage: {item.ErrorMessage}"),
        .. m_completeItems.Select(item => $"{item.OriginalRequest.AssetName}, Completed"),
        .. m_downloadingItems.Select(item => $"{item.OriginalRequest.AssetName}, DownloadProgress: {Percent(item.DownloadProgress)}"),
    ]);

    internal void Report(DownloadEvent happening)
    {
        if (m_statusCallbackEnabled)
            statusCallback?.Invoke(this, happening);
    }

    private static string Percent(float share) => share.ToString("#0.00%", CultureInfo.InvariantCulture);

    private IEnumerator RunAttempts(CompletionCallback? onAttemptEnded)
    {
        var (waiting, retries) = (new Queue<AssetDownloadRequest>(m_requests), new Queue<AssetDownloadItem>());
        while (true)
        {
            // An attempt takes its first step when it starts: one that ends in it makes room for the next in the same frame.
            while ((ParallelDownloadLimit <= 0 || m_downloadingItems.Count < ParallelDownloadLimit) && retries.Count + waiting.Count > 0)
            {
                if (retries.TryDequeue(out var failed))
                    yield return Runnable.Run(CheckReachabilityBeforeRetry(), nameof(CheckReachabilityBeforeRetry));
                var item = new AssetDownloadItem(
                    this, failed?.OriginalRequest ?? waiting.Dequeue(), failed?.RetryCounter + 1 ?? 0, onAttemptEnded);
                m_downloadingItems.Add(item);
                Advance(item, retries);
            }
            if (m_downloadingItems.Count == 0)
                yield break;

            yield return null;
            foreach (var item in m_downloadingItems.ToArray())
                Advance(item, retries);
        }
    }

    private void Advance(AssetDownloadItem item, Queue<AssetDownloadItem> retries)
    {
        if (item.AdvanceDownload())
            return;
        m_downloadingItems.Remove(item);

        // A bundle that was damaged in the cache has just been removed from it: the web has a sound one.
        var wasDamagedHere = item is { IsWebDownload: false, ErrorCode: AssetDownloadResultCode.CrcMismatch, RetryCounter: 0 };
        var isRetried = wasDamagedHere || (item.IsWebDownload && IsRecoverable(item.ErrorCode) && item.RetryCounter < RetryCount);
        if (isRetried)
            retries.Enqueue(item);
        else
            (item.Error ? m_errorItems : m_completeItems).Add(item);
        LogEnded(item, isRetried);
    }
}
