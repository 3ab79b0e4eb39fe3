using MORV.Client;

namespace Platform.Patch;

// The analytics events of a batch. Only files from the web are counted.
public sealed partial class AssetDownloader
{
    public const string PATCHSTARTED = "PATCHSTARTED_V2", PATCHPROGRESS = "PATCHPROGRESS_V2";
    public const string PATCHERROR = "PATCHERROR_V2", PATCHCOMPLETE = "PATCHCOMPLETE";

    private readonly string m_sessionID = UIPatching.SessionID ?? Guid.NewGuid().ToString();
    private long m_webBytes, m_webBytesDone;
    private double m_startTime, m_lastEndTime;

    public bool WriteDownloadAnalytics { get; set; }

    private uint PercentDone => m_webBytes == 0 ? 0 : Whole(100.0 * m_webBytesDone / m_webBytes);

    private static long Kilobytes(long bytes) => (bytes + 1023) / 1024;

    private static uint Whole(double number) => (uint)Math.Round(number);

    private void LogStarted()
    {
        m_webBytes = m_requests.Where(request => request.IsWebDownload).Sum(request => (long)request.AssetSizeForProgressCalculation);
        m_startTime = m_lastEndTime = Clock.RealNow;
        Log(PATCHSTARTED, () => [Kilobytes(m_webBytes), m_sessionID, PatchAnalytics.AppVersion]);
    }

    private void LogEnded(AssetDownloadItem item, bool isRetried)
    {
        m_lastEndTime = Clock.RealNow;
        m_webBytesDone += item.IsWebDownload && !isRetried ? item.OriginalRequest.AssetSize : 0;
        var done = Kilobytes(m_webBytesDone);
        var time = Whole(item.ElapsedTime);
        var name = item.OriginalRequest.AssetName;
        if (item.Error)
        {
            Log(PATCHERROR, () =>
            [
                done, time, PercentDone, $"{item.ErrorCode}", name, m_sessionID, item.ErrorMessage, PatchAnalytics.AppVersion,
                Whole(item.DownloadProgress * 100), item.BytesDownloaded, item.BytesRequested, item.RetryCounter,
            ]);
        }
        else if (item.IsWebDownload)
        {
            Log(PATCHPROGRESS, () => [done, time, PercentDone, name, m_sessionID, PatchAnalytics.AppVersion]);
        }
    }

    private void LogComplete() =>
        Log(PATCHCOMPLETE, () => [Kilobytes(m_webBytesDone), Whole(m_lastEndTime - m_startTime), m_sessionID, PatchAnalytics.AppVersion]);

    /// <summary>Logs an event, with the state of the connection as its last value.</summary>
    private void Log(string name, Func<object[]> values)
    {
        if (WriteDownloadAnalytics && !AppStatics.ShuttingDown)
            PatchAnalytics.LogEvent(name, [.. values(), $"{Reachability.CurrentStatus}"]);
    }
}
