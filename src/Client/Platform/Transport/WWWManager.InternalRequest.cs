using System.Text.RegularExpressions;
using MORV.Client;

namespace Platform.Networking;

public sealed partial class WWWManager
{
    /// <summary>A request as the manager uses it: with its sending options, and the method that sends it.</summary>
    private sealed partial class InternalRequest(string url, WebForm? form = null) : Request(url, form)
    {
        private const float SIZE_PROBE_SECONDS = 2;

        /// <summary>The maximum size of a picture, because their addresses may come from other players.</summary>
        private const long MAX_PICTURE_BYTES = 4 << 20;

        private BundleVersion? m_version;
        private uint m_crc;

        /// <summary>In seconds. 0 for no time-out. Ignored if there is a <see cref="StallDetection"/>.</summary>
        public float Timeout { get; private set; }

        /// <summary>Whether the request waits for a connection instead of failing.</summary>
        public bool SendOnConnection { get; private set; }

        public StallDetection? StallDetection { get; private set; }

        public DateTime DispatchTime { get; set; }

        /// <summary>The contact for whom a transaction is made.</summary>
        public string? ContactID { get; init; }

        /// <summary>The named routines that were running when the request was created.</summary>
        public IReadOnlyList<string> ParentRunnables { get; private set; } = [];

        public bool NeedsConnection => !LocalRequest && !IsCached;

        private static string UserAgent
        {
            get
            {
                var config = ClientConfig.Instance;
                return $"ZL {config.Get(ClientConfig.APP_ID)} {config.Get(ClientConfig.APP_VERSION)}; "
                    + $"{OS.GetStoreName()} {Device.System}; {Device.Model}";
            }
        }

        private string LocalFile => Uri.UnescapeDataString(URL[FileURIPrefix.Length..]);

        public static InternalRequest ForBundle(string url, BundleVersion? version, uint crc) => new(url)
        {
            Kind = Download.Bundle,
            m_version = version,
            m_crc = crc,
            IsCached = version is { IsValid: true } && BundleCache.Has(FileNameOf(url), version.Data),
        };

        public static InternalRequest ForTexture(string url) => new(url) { Kind = Download.Texture };

        public static InternalRequest ForAudio(string url) => new(url) { Kind = Download.Audio };

        public InternalRequest Configure(float timeout, StallDetection? stallDetection, bool sendOnConnection)
        {
            Timeout = timeout < 0 ? Instance.Timeout : timeout;
            StallDetection = stallDetection;
            SendOnConnection = sendOnConnection;
            ParentRunnables = Runnable.GetExecutingRunnables(out var names) ? [.. names] : [];
            return this;
        }

        /// <summary>Sets a status that the manager has decided on, and counts it for the quality of the connection.</summary>
        public void SetStatus(Status status)
        {
            if (status == Status.Queued)
                Dispose();
            Status = status;
            Connectivity.Instance?.TrackWWWRequest(this);
        }

        public void AppendURL(string text) => URL += (URL.Contains('?') ? '&' : '?') + text;

        /// <summary>Sends the request. It ends with a final status, or with <see cref="Status.Validating"/> if there was a response.</summary>
        /// <param name="token">The token to send, which isn't stored in the request.</param>
        public IEnumerator Send(string? token = null)
        {
            Dispose();
            ResetForm();
            if (NeedsConnection && WWWSettings.IsAlwaysOffline)
            {
                Status = Status.NoConnection;
                yield break;
            }
            if (StallDetection is { Type: StallDetectionType.Size, DownloadSize: 0 } && !IsCached)
                yield return ProbeSize(StallDetection);

            Status = Status.InProgress;
            var transfer = Transfer = CreateRequest(token);
            SetHeaders(transfer);
            yield return StallDetection is null ? transfer.SendWithin(Timeout) : SendUntilStalled(transfer, StallDetection);

            Status = transfer.IsDone ? CheckHTTPStatus(transfer) : StallDetection is null ? Status.TimedOut : Status.Stalled;
            if (!transfer.IsDone)
                Dispose();
        }

        private static string FileNameOf(string url) => Path.GetFileName(url.Split('?')[0]);

        private static string WithSupportID(string url) =>
            url.Contains('?') || LoginIDs.SupportID.Length == 0 ? url : $"{url}?supportId={Uri.EscapeDataString(LoginIDs.SupportID)}";

        [GeneratedRegex("bytes [0-9]*-[0-9]*/([0-9]*)")]
        private static partial Regex ContentRange();

        private Transfer CreateRequest(string? token)
        {
            if (LocalRequest)
                return Transfer.OfFile(LocalFile);
            if (m_version is { IsValid: true })
                return BundleCache.Fetch(URL, FileNameOf(URL), m_version.Data, m_crc);
            if (FormData is { } fields)
            {
                if (token is not null)
                    fields.Add(TOKEN_FIELD, token);
                return Transfer.Post(WithSupportID(URL), fields);
            }

            var plain = URL;
            if (token is not null)
                AppendURL($"{TOKEN_FIELD}={Uri.EscapeDataString(token)}");
            var address = URL;
            URL = plain;
            var request = Transfer.Get(address);
            if (Kind == Download.Texture)
                request.MaxBytes = MAX_PICTURE_BYTES;
            return request;
        }

        private void SetHeaders(Transfer transfer)
        {
            if (!IncludeHeaders && FormData is null && Headers is null)
                return;
            transfer.SetHeader("User-Agent", UserAgent);
            foreach (var (name, value) in Headers ?? new Dictionary<string, string>())
                transfer.SetHeader(name, value);
        }

        private Status CheckHTTPStatus(Transfer transfer) => transfer switch
        {
            { IsChecksumWrong: true } => Status.CRCMismatch,
            { Error: not null } => LocalRequest || transfer.IsHostUnreachable ? Status.NotFound : Status.NoConnection,
            { Code: (long)Status.NotModified or >= (long)Status.BadRequest } => (Status)transfer.Code,
            _ => Status.Validating,
        };

        /// <summary>Determines the size by requesting two bytes, because the response also contains the total size.</summary>
        private IEnumerator ProbeSize(StallDetection detection)
        {
            if (LocalRequest)
            {
                detection.DownloadSize = File.Exists(LocalFile) ? (uint)new FileInfo(LocalFile).Length : 0;
                yield break;
            }
            using var probe = FormData is { } fields ? Transfer.Post(URL, fields) : Transfer.Get(URL);
            probe.SetHeader("Range", "bytes=1-2");
            yield return probe.SendWithin(SIZE_PROBE_SECONDS);
            if (uint.TryParse(ContentRange().Match(probe.Headers.GetValueOrDefault("CONTENT-RANGE", "")).Groups[1].Value, out var size))
                detection.DownloadSize = size;
        }

        private IEnumerator SendUntilStalled(Transfer transfer, StallDetection detection)
        {
            var monitor = new StallMonitor(detection, Clock.RealNow);
            transfer.Send();
            while (!transfer.IsDone && (IsCached || !monitor.DetectStall(Clock.RealNow, transfer.Progress)))
                yield return null;
        }
    }
}
