using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

public sealed partial class WWWManager
{
    /// <summary>One request to the web, as its caller sees it. A routine waits for it by yielding it.</summary>
    public abstract class Request : IWaitable, IDisposable
    {
        public const string FileURIPrefix = "file://";

        private const int LOGGED_LENGTH = 1024;

        /// <summary>Pixels. A picture as small as this stands for "there is none".</summary>
        private const int PLACEHOLDER_SIZE = 8;

        private WebForm? m_originalData, m_realData;
        private JObject? m_json;
        private bool m_isParsed;
        private object? m_content;

        private protected Request(string url, WebForm? form)
        {
            (URL, FormData) = (url, form);
            LocalRequest = url.StartsWith(FileURIPrefix, StringComparison.Ordinal);
        }

        private protected enum Download { Plain, Bundle, Texture, Audio }

        public string URL { get; set; }

        public IReadOnlyDictionary<string, string>? Headers { get; set; }

        public Status Status { get; internal set; }

        public bool IsDone => Status > Status.Validating;

        public bool Transactional { get; init; }

        /// <summary>For a file of this machine: it needs no connection.</summary>
        public bool LocalRequest { get; }

        /// <summary>For a bundle that the cache holds: it needs no connection.</summary>
        public bool IsCached { get; private protected init; }

        /// <summary>It tells who asks, even without a form or <see cref="Headers"/>.</summary>
        public bool IncludeHeaders { get; set; }

        /// <summary>A copy of the caller's form, which a token may be added to. Null: this is a GET.</summary>
        public WebForm? FormData
        {
            get => m_realData;
            set
            {
                m_originalData = value;
                ResetForm();
            }
        }

        /// <summary>Empty unless it went well.</summary>
        public string Text => Kind == Download.Plain && Status is Status.Success or Status.Validating ? Transfer?.Text ?? "" : "";

        /// <summary>Empty for a bundle.</summary>
        public byte[] Bytes => Kind == Download.Bundle ? [] : Transfer?.Bytes ?? [];

        /// <summary>Null: there is no answer, or it isn't a JSON object.</summary>
        public JObject? Json => m_isParsed || Text.Length == 0 ? m_json : Parse();

        public Texture? Texture => Read<Texture>(Download.Texture) is { } picture && Math.Max(picture.Width, picture.Height) > PLACEHOLDER_SIZE
            ? picture
            : null;

        public SoundClip? AudioClip => Read<SoundClip>(Download.Audio);

        /// <summary>Opened once; from then on it is the caller's.</summary>
        public Bundle? AssetBundle => Read<Bundle>(Download.Bundle);

        /// <summary>Why no answer came; else empty.</summary>
        public string Error => Transfer?.Error ?? "";

        /// <summary>0 to 1.</summary>
        public float DownloadProgress => Transfer?.Progress ?? 0;

        public long DownloadedBytes => Transfer?.ReceivedBytes ?? 0;

        /// <summary>Names in any case. Null until the answer is there.</summary>
        public IReadOnlyDictionary<string, string>? ResponseHeaders => Transfer is { IsDone: true } ? Transfer.Headers : null;

        internal bool HasJson => ResponseHeaders is { } headers && HeadersContainJson(headers);

        private protected Download Kind { get; init; }

        private protected Transfer? Transfer { get; set; }

        /// <summary>The form is again as the caller gave it, and the answer is forgotten.</summary>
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
                // Texts that look like dates must stay texts: a call's answer is read a second time.
                using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
                if (HasJson)
                    return m_json = JObject.Load(reader);
            }
            catch (JsonException)
            {
                // Reported below, like an answer that doesn't claim to be JSON.
            }
            sm_log.Error($"The answer is not a JSON object: {Redaction.OfBody(text[..Math.Min(text.Length, LOGGED_LENGTH)])}");
            return null;
        }
    }
}
