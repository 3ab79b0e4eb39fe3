using System.Globalization;

namespace Platform.Patch;

public enum DownloadEvent { None, Started, Error, Progress, Exiting }

/// <summary>Downloads one batch of files, a few at a time, and retries after temporary errors. Each instance can only be used once.</summary>
/// <param name="timeOutInSeconds">The time-out for each file from the web. With one, the batch is a quick query without a progress bar.</param>
public sealed partial class AssetDownloader(AssetDownloader.StatusCallback? statusCallback, float timeOutInSeconds)
{
    public const float NO_TIME_OUT = -1;

    private const long LITTLE_MEMORY = 768L << 20;

    private readonly List<AssetDownloadRequest> m_requests = [];
    private readonly List<AssetDownloadItem> m_downloadingItems = [], m_completeItems = [], m_errorItems = [];
    private bool m_statusCallbackEnabled;

    static AssetDownloader() => AppStatics.OnReset(() =>
    {
        ParallelDownloadLimit = 0;
        RetryCount = 0;
    });

    public delegate void StatusCallback(AssetDownloader downloader, DownloadEvent happening);

    /// <summary>Called at the end of each attempt.</summary>
    /// <returns>A reason to make the attempt fail, or null.</returns>
    public delegate string? CompletionCallback(AssetDownloader downloader, AssetDownloadRequest request);

    public enum AssetDownloaderState { NotStarted, Started, Completed }

    /// <summary>How many files each batch may download at the same time; 0 or less for no limit.</summary>
    public static int ParallelDownloadLimit { get; set; }

    /// <summary>How many times each batch retries a file after a temporary error.</summary>
    public static int RetryCount { get; set; }

    public AssetDownloaderState DownloaderState { get; private set; }

    public float TimeOutInSeconds => timeOutInSeconds;

    public bool RequiresProgressBar { get; private set; }

    [PublicAPI] public int TotalItemsToDownload => m_requests.Count;

    [PublicAPI] public int TotalItemsDownloaded => m_completeItems.Count;

    public long TotalBytesToDownload => m_requests.Sum(request => (long)request.AssetSizeForProgressCalculation);

    [PublicAPI] public long TotalBytesDownloaded => m_completeItems.Sum(item => (long)item.OriginalRequest.AssetSizeForProgressCalculation);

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

    /// <summary>Adds a file. After the batch has started, this does nothing.</summary>
    public void AddRequest(AssetDownloadRequest? request)
    {
        if (request is { IsDone: true })
            throw new InvalidOperationException("Reuse of request instance not allowed.");
        if (request is not null && DownloaderState == AssetDownloaderState.NotStarted)
            m_requests.Add(request);
    }

    /// <summary>Runs the batch. If all files are shipped with the game, it finishes without waiting for a frame.</summary>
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

    /// <summary>Returns how many requests have finally failed.</summary>
    public int ErrorCount() => m_errorItems.Count;

    [PublicAPI]
    public AssetDownloadResultCode GetError(int index) => m_errorItems.ElementAtOrDefault(index)?.ErrorCode ?? AssetDownloadResultCode.None;

    [PublicAPI]
    public string GetErrorMessage(int index) => m_errorItems.ElementAtOrDefault(index)?.ErrorMessage ?? "";

    /// <summary>Returns the progress from 0 to 1. All requests have the same weight.</summary>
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
        var waiting = new Queue<AssetDownloadRequest>(m_requests);
        var retries = new Queue<AssetDownloadItem>();
        while (true)
        {
            // New attempts are advanced at once. If one ends immediately, the next can start in the same frame.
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

        // A cached bundle that was damaged has just been removed from the cache, so download it again.
        var wasDamagedHere = item is { IsWebDownload: false, ErrorCode: AssetDownloadResultCode.CrcMismatch, RetryCounter: 0 };
        var isRetried = wasDamagedHere || (item.IsWebDownload && IsRecoverable(item.ErrorCode) && item.RetryCounter < RetryCount);
        if (isRetried)
            retries.Enqueue(item);
        else
            (item.Error ? m_errorItems : m_completeItems).Add(item);
        LogEnded(item, isRetried);
    }
}
