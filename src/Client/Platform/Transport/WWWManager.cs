using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>The client's HTTP transport. It handles time-outs and missing connections, and combines all possible results in one status.</summary>
public sealed partial class WWWManager : MonoSingleton<WWWManager>
{
    /// <summary>As a time-out, stands for the manager's own <see cref="Timeout"/>.</summary>
    public const float DEFAULT_TIMEOUT = -1;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("WWW");

    private readonly Queue<InternalRequest> m_requestQueue = [];
    private readonly List<InternalRequest> m_connectionQueue = [];
    private readonly Dictionary<string, Backoff?> m_backoffInformation = [];
    private bool m_waitFirstCheck = true;

    public event Action? DeviceBannedEvent;

    /// <summary>In seconds.</summary>
    public float Timeout { get; set; }

    public PreferredNetwork Network { get; set; }

    /// <summary>Why nothing can be sent at the moment. Null if there is no obstacle.</summary>
    private Status? NetworkObstacle =>
        Network == PreferredNetwork.WiFiOnly && Reachability.CurrentStatus == ReachabilityStatus.Mobile_Full ? Status.Unavailable
        : !Reachability.IsConnected ? Status.NoConnection
        : null;

    /// <summary>Sends a request: a GET without a form, a POST with one.</summary>
    /// <param name="stallDetection">Replaces the time-out.</param>
    /// <param name="sendOnConnection">Whether the request waits for a connection instead of failing.</param>
    /// <param name="checkInvalidToken">Whether the request fails if the player has logged in on another device.</param>
    public static Request RequestContents(
        string url, WebForm? form = null, float timeout = DEFAULT_TIMEOUT, StallDetection? stallDetection = null,
        bool sendOnConnection = false, bool checkInvalidToken = false, IReadOnlyDictionary<string, string>? headers = null)
    {
        var request = new InternalRequest(url, form) { IncludeHeaders = true, Headers = headers }
            .Configure(timeout, stallDetection, sendOnConnection);
        if (checkInvalidToken && HasInvalidToken())
            request.SetStatus(Status.InvalidToken);
        else
            Instance.SendRequest(request);
        return request;
    }

    /// <summary>Requests a bundle. If the version is valid, the bundle is cached by its file name.</summary>
    /// <param name="crc">0 if it isn't known.</param>
    public static Request RequestContentsFromCache(
        string url, BundleVersion? version, uint crc, float timeout = DEFAULT_TIMEOUT, StallDetection? stallDetection = null,
        bool sendOnConnection = false) =>
        Instance.SendRequest(InternalRequest.ForBundle(url, version, crc).Configure(timeout, stallDetection, sendOnConnection));

    public static Request RequestContentsAsTexture(
        string url, float timeout = DEFAULT_TIMEOUT, StallDetection? stallDetection = null, bool sendOnConnection = false,
        IReadOnlyDictionary<string, string>? headers = null) =>
        Instance.SendRequest(InternalRequest.ForTexture(url).Configure(timeout, stallDetection, sendOnConnection), headers);

    /// <summary>Requests a sound file, whose format is determined by its address.</summary>
    public static Request RequestContentsAsAudioClip(
        string url, float timeout = DEFAULT_TIMEOUT, StallDetection? stallDetection = null, bool sendOnConnection = false,
        IReadOnlyDictionary<string, string>? headers = null) =>
        Instance.SendRequest(InternalRequest.ForAudio(url).Configure(timeout, stallDetection, sendOnConnection), headers);

    public static bool HeadersContainJson(IReadOnlyDictionary<string, string> headers) =>
        headers.TryGetValue("CONTENT-TYPE", out var type) && type.Contains("application/json", StringComparison.OrdinalIgnoreCase);

    /// <summary>Starts storing what responses to the routine of this name say about the polling interval.</summary>
    public static void TrackRecurringRequest(string name) => Instance.m_backoffInformation.TryAdd(name, null);

    public static void RemoveRecurringRequest(string name)
    {
        if (HasInstance)
            Instance.m_backoffInformation.Remove(name);
    }

    public static Backoff? RecurringRequestStatus(string name) => Instance.m_backoffInformation.GetValueOrDefault(name);

    public void RefreshSettings()
    {
        Timeout = WWWSettings.Get<float>(WWWSettings.TIMEOUT);
        Network = WWWSettings.Get<PreferredNetwork>(WWWSettings.NETWORK);
        QueueDepth = WWWSettings.Get<int>(WWWSettings.QUEUE_DEPTH);
        QueueHardLimited = WWWSettings.Get<bool>(WWWSettings.QUEUE_HARD_LIMITED);
    }

    protected override void OnCreateInstance()
    {
        RefreshSettings();
        Reachability.Instance.StatusChanged += ServiceChanged;
        Reachability.Check(ServiceChanged);
    }

    protected override void OnUpdate()
    {
        while (m_requestQueue.TryDequeue(out var request))
            DispatchRequest(request);
    }

    protected override void OnAppPause(bool paused)
    {
        AppIsPaused = paused;
        AppWasResumed = !paused;
    }

    private InternalRequest SendRequest(InternalRequest request, IReadOnlyDictionary<string, string>? headers = null)
    {
        request.Headers ??= headers;
        request.SetStatus(Status.Queued);
        DispatchRequest(request);
        return request;
    }

    private void DispatchRequest(InternalRequest request)
    {
        request.DispatchTime = Clock.UtcNow;
        if (request.Transactional)
            MoveToTransactionQueue(request);
        else
            StartRoutine(SendRequestCR(request));
    }

    private IEnumerator SendRequestCR(InternalRequest request)
    {
        while (m_waitFirstCheck)
            yield return null;
        if (request.NeedsConnection && NetworkObstacle is { } obstacle)
            request.SetStatus(obstacle);
        else
            yield return Send(request);
        Finish(request);
    }

    private IEnumerator Send(InternalRequest request, string? token = null)
    {
        yield return request.Send(token);

        // The service hasn't carried out the request. The caller only notices a delay, and gets the response of the first attempt that succeeds.
        while (Enum.TryParse(AnswerOf(request)?.Text(SaveReport.FAULT_KEY), out SaveFault fault))
        {
            yield return SaveFaultBoxes.WaitForRetry(fault);
            yield return request.Send(token);
        }
        if (AnswerOf(request) is not { } answer)
            yield break;

        foreach (var name in request.ParentRunnables.Where(m_backoffInformation.ContainsKey))
            m_backoffInformation[name] = Backoff.FromJObject(answer);
        if (answer.Status() == RestStatus.DEVICE_BANNED)
        {
            request.Status = Status.DeviceBanned;
            DeviceBannedEvent?.Invoke();
        }
    }

    private static JObject? AnswerOf(Request request) => request is { Status: Status.Validating, HasJson: true } ? request.Json : null;

    private void Finish(InternalRequest request)
    {
        if (request is { Status: Status.NoConnection or Status.Unavailable, SendOnConnection: true })
        {
            request.SetStatus(Status.Queued);
            m_connectionQueue.Add(request);

            // The connection may be back before anyone has noticed that it was lost, so no change of status would send the request.
            if (Reachability.IsConnected)
                After(Reachability.PULSE_SECONDS, () => Reachability.Check(ServiceChanged));
        }
        if (request.Status != Status.Validating)
            return;

        request.SetStatus(Status.Success);
        ExtractExtraQuorvaneDataFromRequest(request);
    }

    /// <summary>Stores the figures for the player's segments, which any response may contain. Those of the login are stored with its ids.</summary>
    private static void ExtractExtraQuorvaneDataFromRequest(InternalRequest request)
    {
        if (request is { HasJson: true, ContactID: not LOGIN_REQUEST })
            LTVData.FromResponse(request.Json)?.SaveToStorage(request.ContactID ?? LoginIDs.CID);
    }

    private void ServiceChanged(ReachabilityStatus status)
    {
        m_waitFirstCheck = false;
        if (NetworkObstacle is not null)
            return;
        m_connectionQueue.ForEach(m_requestQueue.Enqueue);
        m_connectionQueue.Clear();
    }

    /// <summary>How often a service allows a recurring request to be repeated.</summary>
    public readonly record struct Backoff(int? PollingTimeOverrideMS, bool? BackoffOverloaded)
    {
        public const string POLLING_MS_FIELD = "pollingTime", BACKOFF_FIELD = "backOffOverloaded";

        public static Backoff? FromJObject(JObject answer)
        {
            int? time = int.TryParse(answer.Text(POLLING_MS_FIELD), out var milliseconds) ? milliseconds : null;
            bool? overloaded = answer.Text(BACKOFF_FIELD).Length > 0 ? answer.Flag(BACKOFF_FIELD) : null;
            return time is null && overloaded is null ? null : new(time, overloaded);
        }
    }
}
