using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>The client's HTTP transport: time-outs, waiting for a connection, and one status for all that can happen.</summary>
public sealed partial class WWWManager : MonoSingleton<WWWManager>
{
    /// <summary>As a time-out: the manager's own.</summary>
    public const float DEFAULT_TIMEOUT = -1;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("WWW");

    private readonly List<Request> m_connectionQueue = [];
    private readonly Dictionary<string, Backoff?> m_backoffInformation = [];
    private bool m_waitFirstCheck = true;

    public event Action? DeviceBannedEvent;

    /// <summary>In seconds.</summary>
    public float Timeout { get; set; } = 20;

    /// <summary>A GET without a form, a POST with one.</summary>
    /// <param name="checkInvalidToken">Refused while the player is logged in somewhere else.</param>
    public static Request RequestContents(
        string url, WebForm? form = null, float timeout = DEFAULT_TIMEOUT, bool sendOnConnection = false,
        bool checkInvalidToken = false, IReadOnlyDictionary<string, string>? headers = null)
    {
        var request = new Request(url, form) { Timeout = Seconds(timeout), SendOnConnection = sendOnConnection, Headers = headers };
        if (checkInvalidToken && HasInvalidToken())
            request.Status = Status.InvalidToken;
        else
            Instance.DispatchRequest(request);
        return request;
    }

    public static bool HeadersContainJson(IReadOnlyDictionary<string, string> headers) =>
        headers.TryGetValue("CONTENT-TYPE", out var type) && type.Contains("application/json", StringComparison.OrdinalIgnoreCase);

    /// <summary>From now on, keeps what answers to the routine of this name say about asking less often.</summary>
    public static void TrackRecurringRequest(string name) => Instance.m_backoffInformation.TryAdd(name, null);

    public static void RemoveRecurringRequest(string name)
    {
        if (HasInstance)
            Instance.m_backoffInformation.Remove(name);
    }

    public static Backoff? RecurringRequestStatus(string name) => Instance.m_backoffInformation.GetValueOrDefault(name);

    protected override void OnCreateInstance()
    {
        Reachability.Instance.StatusChanged += ServiceChanged;
        Reachability.Check(ServiceChanged);
    }

    private static float Seconds(float timeout) => timeout < 0 ? Instance.Timeout : timeout;

    private void DispatchRequest(Request request)
    {
        request.Status = Status.Queued;
        if (request.ContactID is null)
            StartRoutine(SendRequestCR(request));
        else
            MoveToTransactionQueue(request);
    }

    private IEnumerator SendRequestCR(Request request)
    {
        while (m_waitFirstCheck)
            yield return null;
        yield return Send(request);
        Finish(request);
    }

    private IEnumerator Send(Request request, string? token = null)
    {
        if (!Reachability.IsConnected)
        {
            request.Status = Status.NoConnection;
            yield break;
        }
        yield return request.Send(token);

        // The service has done nothing of it. Whoever asked just waits, and learns only of the sending that works.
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

    private void Finish(Request request)
    {
        if (request is { Status: Status.NoConnection, SendOnConnection: true })
        {
            request.Status = Status.Queued;
            m_connectionQueue.Add(request);

            // The connection may be back before anybody has noticed that it was gone.
            if (Reachability.IsConnected)
                After(Reachability.PULSE_SECONDS, () => Reachability.Check(ServiceChanged));
        }
        if (request.Status != Status.Validating)
            return;

        // Any answer may bring the figures for the player's segments along. Those of the login come with its ids.
        if (request.ContactID != LOGIN_REQUEST)
            LTVData.FromResponse(AnswerOf(request))?.SaveToStorage(request.ContactID ?? LoginIDs.CID);
        request.Status = Status.Success;
    }

    private void ServiceChanged(ReachabilityStatus status)
    {
        m_waitFirstCheck = false;
        if (!Reachability.IsConnected)
            return;
        Request[] waiting = [.. m_connectionQueue];
        m_connectionQueue.Clear();
        foreach (var request in waiting)
            DispatchRequest(request);
    }

    /// <summary>What a service asks of a request that comes again and again.</summary>
    public readonly record struct Backoff(int? PollingTimeOverrideMS, bool? BackoffOverloaded)
    {
        public static Backoff? FromJObject(JObject answer)
        {
            int? time = int.TryParse(answer.Text("pollingTime"), out var milliseconds) ? milliseconds : null;
            bool? overloaded = answer.Text("backOffOverloaded").Length > 0 ? answer.Flag("backOffOverloaded") : null;
            return time is null && overloaded is null ? null : new(time, overloaded);
        }
    }
}
