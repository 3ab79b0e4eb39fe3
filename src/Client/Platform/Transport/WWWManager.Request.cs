using MORV.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

public sealed partial class WWWManager
{
    /// <summary>How far a request is; final from <see cref="UnknownError"/> on. From 400 on it is the HTTP code, named or not.</summary>
    public enum Status
    {
        Initialized,
        Queued,
        InProgress,
        Validating,
        UnknownError,
        Invalid,
        QueueFull,
        NoConnection = 8,
        UnableToRetrieveToken,
        InvalidToken,
        TransactionCanceled = 13,
        DeviceBanned,
        OutOfDate,
        Success = 200,
        NotModified = 304,
        BadRequest = 400,
        NotFound = 404,
        TimedOut = 408,
        InternalServerError = 500,
    }

    /// <summary>One request to the web. A routine waits for it by yielding it.</summary>
    public sealed class Request(string url, WebForm? form) : IWaitable, IDisposable
    {
        private const int LOGGED_LENGTH = 1024;

        private Transfer? m_transfer;
        private JObject? m_json;

        public Status Status { get; internal set; }

        public bool IsDone => Status > Status.Validating;

        /// <summary>Empty unless it went well.</summary>
        public string Text => Status is Status.Success or Status.Validating ? m_transfer?.Text ?? "" : "";

        public byte[] Bytes => m_transfer?.Bytes ?? [];

        public long DownloadedBytes => m_transfer?.ReceivedBytes ?? 0;

        /// <summary>Null: there is no answer, or it isn't a JSON object.</summary>
        public JObject? Json => m_json ??= Parse();

        internal IReadOnlyDictionary<string, string>? Headers { get; init; }

        /// <summary>In seconds; 0: never.</summary>
        internal float Timeout { get; init; }

        /// <summary>Without a connection it waits for one, and doesn't fail.</summary>
        internal bool SendOnConnection { get; init; }

        /// <summary>For whom a transaction is made; null: this is none.</summary>
        internal string? ContactID { get; init; }

        /// <summary>The named routines that it was made in.</summary>
        internal IReadOnlyList<string> ParentRunnables { get; } = Runnable.GetExecutingRunnables(out var names) ? [.. names] : [];

        internal bool HasJson => m_transfer is not null && HeadersContainJson(m_transfer.Headers);

        public void Dispose()
        {
            m_transfer?.Dispose();
            (m_transfer, m_json) = (null, null);
        }

        /// <summary>Ends in a final status, or in <see cref="Status.Validating"/> when an answer came.</summary>
        /// <param name="token">Goes along with this one sending only; the caller's form stays as it is.</param>
        internal IEnumerator Send(string? token = null)
        {
            Dispose();
            Status = Status.InProgress;
            var transfer = m_transfer = form is null ? Transfer.Get(url) : Transfer.Post(WithSupportID(url), WithToken(form, token));
            transfer.SetHeader("User-Agent", UserAgent());
            foreach (var (name, value) in Headers ?? new Dictionary<string, string>())
                transfer.SetHeader(name, value);
            yield return transfer.SendWithin(Timeout);

            Status = transfer switch
            {
                { IsDone: false } => Status.TimedOut,
                { Error: not null } => Status.NoConnection,
                { Code: (long)Status.NotModified or >= (long)Status.BadRequest } => (Status)transfer.Code,
                _ => Status.Validating,
            };
            if (Status == Status.TimedOut)
                Dispose();
        }

        private static string WithSupportID(string url) =>
            url.Contains('?') || LoginIDs.SupportID.Length == 0 ? url : $"{url}?supportId={Uri.EscapeDataString(LoginIDs.SupportID)}";

        private static WebForm WithToken(WebForm form, string? token) =>
            token is null ? form : WebForms.Of([.. form.Fields, new("token", token)]);

        private static string UserAgent()
        {
            var config = ClientConfig.Instance;
            return $"ZL {config.Get(ClientConfig.APP_ID)} {config.Get(ClientConfig.APP_VERSION)}; "
                + $"{OS.GetStoreName()} {Device.System}; {Device.Model}";
        }

        private JObject? Parse()
        {
            var text = Text;
            if (text.Length == 0)
                return null;
            try
            {
                // Texts that look like dates must stay texts: a call's answer is read a second time.
                using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
                if (HasJson)
                    return JObject.Load(reader);
            }
            catch (JsonException)
            {
                // Reported below, like an answer that doesn't claim to be JSON.
            }
            sm_log.Error($"The answer is not a JSON object: {text[..Math.Min(text.Length, LOGGED_LENGTH)]}");
            return null;
        }
    }
}
