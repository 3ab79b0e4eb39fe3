using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

public sealed partial class WWWManager
{
    /// <summary>A web request as its caller sees it. Routines can yield it to wait for the response.</summary>
    public abstract class Request : IWaitable, IDisposable
    {
        public const string FileURIPrefix = "file://";

        private const int LOGGED_LENGTH = 1024;

        /// <summary>In pixels. Servers send a picture of at most this size if they don't have the requested one.</summary>
        private const int PLACEHOLDER_SIZE = 8;

        private WebForm? m_originalData, m_realData;
        private JObject? m_json;
        private bool m_isParsed;
        private object? m_content;

        private protected Request(string url, WebForm? form)
        {
            URL = url;
            FormData = form;
            LocalRequest = url.StartsWith(FileURIPrefix, StringComparison.Ordinal);
        }

        private protected enum Download { Plain, Bundle, Texture, Audio }

        public string URL { get; set; }

        public IReadOnlyDictionary<string, string>? Headers { get; set; }

        public Status Status { get; internal set; }

        public bool IsDone => Status > Status.Validating;

        public bool Transactional { get; init; }

        /// <summary>Whether the request reads a local file, and needs no connection.</summary>
        public bool LocalRequest { get; }

        /// <summary>Whether the request is for a cached bundle, and needs no connection.</summary>
        public bool IsCached { get; private protected init; }

        /// <summary>Whether the user agent is sent even without a form or <see cref="Headers"/>.</summary>
        public bool IncludeHeaders { get; set; }

        /// <summary>A copy of the caller's form, to which a token may be added. Null for a GET request.</summary>
        public WebForm? FormData
        {
            get => m_realData;
            set
            {
                m_originalData = value;
                ResetForm();
            }
        }

        /// <summary>The response as text. Empty unless the request succeeded.</summary>
        public string Text => Kind == Download.Plain && Status is Status.Success or Status.Validating ? Transfer?.Text ?? "" : "";

        /// <summary>The response as bytes. Empty for a bundle.</summary>
        public byte[] Bytes => Kind == Download.Bundle ? [] : Transfer?.Bytes ?? [];

        /// <summary>The response as JSON. Null if there is none, or if it isn't a JSON object.</summary>
        public JObject? Json => m_isParsed || Text.Length == 0 ? m_json : Parse();

        public Texture? Texture => Read<Texture>(Download.Texture) is { } picture && Math.Max(picture.Width, picture.Height) > PLACEHOLDER_SIZE
            ? picture
            : null;

        public SoundClip? AudioClip => Read<SoundClip>(Download.Audio);

        /// <summary>The downloaded bundle. It is opened at the first access, and then belongs to the caller.</summary>
        public Bundle? AssetBundle => Read<Bundle>(Download.Bundle);

        /// <summary>Why there was no response. Otherwise empty.</summary>
        public string Error => Transfer?.Error ?? "";

        /// <summary>From 0 to 1.</summary>
        public float DownloadProgress => Transfer?.Progress ?? 0;

        public long DownloadedBytes => Transfer?.ReceivedBytes ?? 0;

        /// <summary>The response's headers. Their names aren't case-sensitive. Null until the response has arrived.</summary>
        public IReadOnlyDictionary<string, string>? ResponseHeaders => Transfer is { IsDone: true } ? Transfer.Headers : null;

        internal bool HasJson => ResponseHeaders is { } headers && HeadersContainJson(headers);

        private protected Download Kind { get; init; }

        private protected Transfer? Transfer { get; set; }

        /// <summary>Restores the caller's form, and discards the response.</summary>
        public void ResetForm()
        {
            m_realData = m_originalData is null ? null : WebForms.Of(m_originalData.Fields);
            m_json = null;
            m_isParsed = false;
        }

        public void Dispose()
        {
            Transfer?.Dispose();
            Transfer = null;
            m_json = null;
            m_isParsed = false;
            m_content = null;
        }

        public override string ToString() =>
            $"WWW Request - URL[{Redaction.OfAddress(URL)}] Status[{Status}] Error[{Redaction.OfAddress(Error)}] IsDone[{IsDone}] "
            + $"LocalRequest[{LocalRequest}] IsCached[{IsCached}] Text[{Redaction.OfBody(Text)}]";

        private T? Read<T>(Download kind) where T : class =>
            Kind == kind && Transfer is { IsDone: true } ? (T?)(m_content ??= Transfer.As<T>()) : null;

        private JObject? Parse()
        {
            var text = Text;
            m_isParsed = true;
            try
            {
                // Texts that look like dates must not be converted, because the response of a call is parsed a second time.
                using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
                if (HasJson)
                    return m_json = JObject.Load(reader);
            }
            catch (JsonException)
            {
                // Reported below, together with responses that aren't declared as JSON.
            }
            sm_log.Error($"The answer is not a JSON object: {Redaction.OfBody(text[..Math.Min(text.Length, LOGGED_LENGTH)])}");
            return null;
        }
    }
}
