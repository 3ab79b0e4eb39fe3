using Platform.Reporting;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>
/// The queue for requests to the game service. They are numbered, and sent one at a time and in order. If a response is lost, the request
/// is repeated with the same number, so that the service never carries it out twice.
/// </summary>
[StartsWithGame(StartOrder.ServiceGate)]
public sealed partial class ServiceManager : MonoSingleton<ServiceManager>
{
    public const string TRACK_REQUEST_CR_NAME = "TrackRequest";
    public const string SERVICE_LOADING_ID = "SERVICE_LOADING";
    public const int MAX_REQUEST_RETRIES = 3;

    /// <summary>
    /// The limit for requests that the player doesn't wait for. It is higher, because all data is reloaded after a poll without a response,
    /// and then the game forgets what the player has just marked as seen.
    /// </summary>
    private const int MAX_SILENT_RETRIES = 20;

    private const float RETRY_DELAY = 0.1f;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ServiceManager));

    private readonly Queue<QueuedRequest> m_requestQueue = [];
    private QueuedRequest? m_active;
    private bool m_networkCommunicationsUIActive;
    private bool m_canAllocRequestIDs;
    private int m_requestID;

    /// <summary>How many times the player's data was fully loaded. The request numbers start again each time.</summary>
    private int m_loadID;

    /// <summary>Raised when requests were dropped because the profile has changed. Their handlers are never called.</summary>
    public event Action? OnRequestsAbandoned;

    public static bool IsActive => IsUsable;

    /// <summary>The profile for which the queue was last initialised.</summary>
    public string PID { get; private set; } = "";

    /// <summary>The next request to this endpoint isn't sent, and gets no response.</summary>
    public string? CSRSimulateDroppedRequestEndpoint { get; set; }

    /// <summary>The next request to this endpoint is sent, but its response is dropped.</summary>
    public string? CSRSimulateDroppedResponseEndpoint { get; set; }

    public bool IsBlockingRequestInFlight => m_active is { BlockPlayerInput: true };

    public bool HasActiveRequests => m_active is not null;

    /// <summary>Whether no request is running or waiting.</summary>
    public bool IsIdle => m_active is null && m_requestQueue.Count == 0;

    /// <summary>Whether any request is running or waiting that blocks the player's input.</summary>
    public bool BlockingNetworkCommunicationsActive =>
        IsBlockingRequestInFlight || (m_requestQueue.Count > 0 && m_requestQueue.Any(request => request.BlockPlayerInput));

    /// <summary>
    /// The initial value of the retry counter. Without request numbers, it starts at the limit, because the service would take a retry for
    /// a new request.
    /// </summary>
    public int InitRetryCount => m_canAllocRequestIDs ? 0 : MAX_REQUEST_RETRIES;

    private int MaxRetries => m_canAllocRequestIDs && !BlockingNetworkCommunicationsActive ? MAX_SILENT_RETRIES : MAX_REQUEST_RETRIES;

    /// <summary>Whether another player has logged in. Requests of the previous player must not be sent in the new one's name.</summary>
    private bool IsForAnotherProfile => PID.Length > 0 && PID != LoginIDs.PID;

    /// <param name="data">The request message, or null if the call takes none.</param>
    /// <param name="responseHandler">Receives null if there was no response.</param>
    /// <returns>False if the request can't be sent. The handler isn't called then.</returns>
    public bool SendCGSRequest(string api, string call, object? data, Action<ServiceResponse?>? responseHandler, bool blockPlayerInput) =>
        SendCGSRequest(api, call, new Dictionary<string, object?> { [ServiceRoutes.MESSAGE_FIELD] = data }, responseHandler, blockPlayerInput);

    /// <param name="formData">The values for a call with several parameters, by the names of these parameters.</param>
    public bool SendCGSRequest(
        string api, string call, Dictionary<string, object?>? formData, Action<ServiceResponse?>? responseHandler, bool blockPlayerInput)
    {
        if (api.Length == 0 || ShuttingDown)
            return false;
        if (call.Equals(CSRSimulateDroppedRequestEndpoint, StringComparison.OrdinalIgnoreCase))
        {
            CSRSimulateDroppedRequestEndpoint = null;
            responseHandler?.Invoke(null);
            return true;
        }
        var dropsResponse = call.Equals(CSRSimulateDroppedResponseEndpoint, StringComparison.OrdinalIgnoreCase);
        if (dropsResponse)
            CSRSimulateDroppedResponseEndpoint = null;

        // Serialised now, because the message may share objects with the session, which can change while the request is waiting or being repeated.
        var form = Encode(formData).Fields.ToDictionary(field => field.Key, object? (field) => field.Value);
        m_requestQueue.Enqueue(new(Append(api, call), form, blockPlayerInput, dropsResponse, responseHandler));
        if (m_requestQueue.Count == 1)
            SendNext();
        return true;
    }

    /// <summary>Called before the player's data is loaded. Requests of another profile are dropped silently.</summary>
    public void InitRequestQueue()
    {
        if (PID == LoginIDs.PID)
            return;
        PID = LoginIDs.PID;
        m_canAllocRequestIDs = false;
        m_requestQueue.Clear();
        Runnable.Cancel(TRACK_REQUEST_CR_NAME);
        m_active = null;
        OnRequestsAbandoned?.Invoke();
    }

    public int AllocRequestID() => ++m_requestID;

    protected override void OnCreateInstance() => PlayerDataManager.OnInitPlayerDataSuccess += OnInitPlayerDataSuccess;

    protected override void OnDestroyed() => PlayerDataManager.OnInitPlayerDataSuccess -= OnInitPlayerDataSuccess;

    protected override void OnLateUpdate()
    {
        SendNext();
        if (BlockingNetworkCommunicationsActive == m_networkCommunicationsUIActive)
            return;
        m_networkCommunicationsUIActive = !m_networkCommunicationsUIActive;
        if (m_networkCommunicationsUIActive)
            LoadingOverlay.Push(SERVICE_LOADING_ID);
        else
            LoadingOverlay.Pop(SERVICE_LOADING_ID);
    }

    /// <summary>Restarts the request numbers, because the service no longer remembers its earlier responses.</summary>
    private void OnInitPlayerDataSuccess()
    {
        m_canAllocRequestIDs = true;
        m_requestID = 0;
    }

    private void SendNext()
    {
        if (m_active is not null || m_requestQueue.Count == 0 || IsForAnotherProfile)
            return;
        m_active = m_requestQueue.Dequeue();
        if (m_active.APIAndEndpoint == Append(PLAYER_DATA_SERVICE, PlayerDataManager.INIT_PLAYER_DATA_CR_NAME))
            m_loadID++;
        m_active.Form[ServiceRoutes.LOAD_FIELD] = m_loadID;
        if (m_canAllocRequestIDs)
            m_active.Form[PlayerDataConsts.REQUEST_ID_FIELD] = AllocRequestID();
        Runnable.Run(TrackRequest(m_active), TRACK_REQUEST_CR_NAME);
    }

    private IEnumerator TrackRequest(QueuedRequest queued)
    {
        ReportQueue("start", queued);
        try
        {
            // The queue is blocked while the handle is being loaded, so that no later request is sent first.
            if (!MORVUserManager.IsLocalPlayerHandleIDValid)
            {
                PlayerHandleResult? result = null;
                LocalPlayerHandle.DownloadPlayerHandle(status => result = status);
                while (result is null || IsForAnotherProfile)
                    yield return null;
                if (result != PlayerHandleResult.Success || !MORVUserManager.IsLocalPlayerHandleIDValid)
                {
                    queued.Callback?.Invoke(null);
                    ShowErrorMessage(PlayerDataResponseStatus.SendError, queued.APIAndEndpoint, null);
                    yield break;
                }
            }

            var retries = InitRetryCount;
            while (Request(queued.APIAndEndpoint, queued.Form) is { } request)
            {
                yield return request;
                if (request.Response is { } response)
                {
                    queued.Callback?.Invoke(queued.CSRSimulateDroppedResponse ? null : response);
                    yield break;
                }
                if (WWWManager.HasInvalidToken())
                    yield break;

                var lostAt = Clock.RealNow;
                yield return Reachability.Check();
                if (!Reachability.IsConnected)
                {
                    yield return WaitForConnection(queued.APIAndEndpoint, lostAt);
                    retries = InitRetryCount;
                }
                else if (retries++ < MaxRetries)
                    yield return Wait.RealSeconds(RETRY_DELAY);
                else
                    break;
                while (IsForAnotherProfile)
                    yield return null;
            }

            if (queued.Callback is not null)
                queued.Callback(null);
            else if (m_canAllocRequestIDs)
                ShowErrorMessage(PlayerDataResponseStatus.ConnectionError, queued.APIAndEndpoint, null);
        }
        finally
        {
            if (ReferenceEquals(m_active, queued))
                m_active = null;
            if (IsActive)
                ReportQueue("end", queued);
        }
    }

    private void ReportQueue(string action, QueuedRequest queued) => AnalyticsReporting.SubmitRequestQueue(
        queued.APIAndEndpoint, action, m_requestQueue.Count, queued.Form.GetValueOrDefault(PlayerDataConsts.REQUEST_ID_FIELD) as int? ?? -1);

    private sealed record QueuedRequest(
        string APIAndEndpoint, Dictionary<string, object?> Form, bool BlockPlayerInput, bool CSRSimulateDroppedResponse,
        Action<ServiceResponse?>? Callback);
}
