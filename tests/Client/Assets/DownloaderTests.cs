using System.Net;
using Platform.Login;
using Platform.Patch;
using Platform.Reporting;

namespace MORV.Tests;

public sealed class DownloaderTests : IDisposable
{
    private const string PLACE = "http://localhost/content/";

    private readonly Shelf m_web = new();
    private readonly App m_app;

    public DownloaderTests()
    {
        m_app = App.Headless(new() { Content = Repository.Content, Web = m_web });
        m_app.WaitsForLoads = true;
        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);
        ClientConfig.Instance.Load("http://localhost");
        AssetDownloader.RetryCount = 2;
    }

    public void Dispose() => m_app.Dispose();

    [Theory]
    [InlineData("slow", AssetDownloadResultCode.LowPriorityTimeOut, 3)]
    [InlineData("missing", AssetDownloadResultCode.FileNotFound, 1)]
    [InlineData("refused", AssetDownloadResultCode.WWWError, 1)] // it's the host that is missing, not the file
    [InlineData("../secret", AssetDownloadResultCode.DataError, 0)]
    public void Only_downloads_that_may_succeed_next_time_are_retried(string name, AssetDownloadResultCode code, int attempts)
    {
        var downloader = Download(timeOut: 1, null, name);

        Assert.Equal((1, code, attempts), (downloader.ErrorCount(), downloader.GetError(0), m_web.Asked.Count));
    }

    [Fact]
    public void A_batch_respects_its_limit_and_reports_in_the_given_formats()
    {
        AssetDownloader.ParallelDownloadLimit = 2;
        var formats = new EventFormats();
        formats.LoadFormats(EventFormats.PATCHER_ANALYTICS_FORMATS_FILE);
        var events = new List<(string Name, int Values)>();
        var reports = new List<DownloadEvent>();
        var mostAtOnce = 0;
        CoreManagers.Register<IAnalyticsService>(new Analytics(events));

        var downloader = Download(AssetDownloader.NO_TIME_OUT, (batch, happening) =>
        {
            reports.Add(happening);
            mostAtOnce = Math.Max(mostAtOnce, $"{batch}".Split("DownloadProgress").Length - 1);
        }, "a", "b", "missing", "c", "d");

        Assert.Equal((2, 4, 0.8f), (mostAtOnce, downloader.TotalItemsDownloaded, downloader.GetTotalDownloadProgress()));
        Assert.Equal(
            [DownloadEvent.Started, DownloadEvent.Error, DownloadEvent.Exiting], reports.Where(it => it != DownloadEvent.Progress));
        Assert.Equal(7, events.Count);
        Assert.All(events, sent => Assert.Equal(formats[sent.Name]?.Fields.Count, sent.Values));
    }

    [Fact]
    public void A_bundle_counts_only_while_an_unlock_code_requires_it()
    {
        BMEntry[] bundles =
        [
            new(0, "cave.ab", new(1), 100, 0) { m_requiredCodes = ["Cave"], m_requiredBundleNames = ["rocks.ab", "gone.ab"] },
            new(1, "rocks.ab", new(1), 20, 0),
        ];
        var manifest = new BundleManifest(null);
        Assert.Equal(VerifyUnlockedContentResult.MissingRequired, manifest.VerifyContent(null));

        manifest.Load(new BMList { items = [.. bundles] }.ToByteArray(), ManifestType.BINARY, version: 1);
        manifest.Load(new BMList { items = [bundles[1], bundles[1]] }.ToByteArray(), ManifestType.BINARY, version: 2);

        Assert.Equal((1, 2), (manifest.Version, manifest.BundleList.Count));
        Assert.Equal(
            (VerifyUnlockedContentResult.Valid, 0ul), (manifest.VerifyContent(["Other"]), manifest.DetermineDownloadSize(["Other"])));
        Assert.Equal((VerifyUnlockedContentResult.MissingOptional, 100ul),
            (manifest.VerifyContent(["Cave"]), manifest.DetermineDownloadSize(["Cave"])));
    }

    private AssetDownloader Download(float timeOut, AssetDownloader.StatusCallback? status, params string[] names)
    {
        var downloader = new AssetDownloader(status, timeOut) { WriteDownloadAnalytics = true };
        foreach (var name in names)
            downloader.AddRequest(AssetDownloadRequest.FromUrlNoCaching(AssetType.Text, PLACE, name, size: 4));
        Runnable.Run(downloader.BeginAsync());
        Assert.True(m_app.RunUntil(() => downloader.DownloaderState == AssetDownloader.AssetDownloaderState.Completed));
        return downloader;
    }

    /// <summary>Responds to each request as the file's name says.</summary>
    private sealed class Shelf : HttpMessageHandler
    {
        public List<string> Asked { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            var name = request.RequestUri!.Segments[^1];
            if (name != ServiceRoutes.PROBE_FILE)
                Asked.Add(name);
            if (name == "refused")
                throw new HttpRequestException(HttpRequestError.ConnectionError);
            var code =
                name switch { "slow" => HttpStatusCode.RequestTimeout, "missing" => HttpStatusCode.NotFound, _ => HttpStatusCode.OK };
            return Task.FromResult(new HttpResponseMessage(code) { Content = new StringContent(ServiceRoutes.PROBE_MARKER) });
        }
    }

    private sealed record Analytics(List<(string Name, int Values)> Events) : IAnalyticsService
    {
        public void Init() { }

        public void LogEvent(string name, params object[] values) => Events.Add((name, values.Length));
    }
}
