using Platform.Reporting;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>
/// The gate for calls to the game service: one at a time and in order, each with a number. A call whose answer is lost is
/// sent again under the same number, so the service never does it twice.
/// </summary>
[StartsWithGame(StartOrder.ServiceGate)]
public sealed partial class ServiceManager : MonoSingleton<ServiceManager>
{
    public const string TRACK_REQUEST_CR_NAME = "TrackRequest";
    public const string SERVICE_LOADING_ID = "SERVICE_LOADING";
    public const int MAX_REQUEST_RETRIES = 3;

    /// <summary>Of a call that nobody waits for: it isn't repeated later, and what it has changed would never be heard of.</summary>
    private const int MAX_SILENT_RETRIES = 20;

    private const float RETRY_DELAY = 0.1f;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ServiceManager));

    private readonly Queue<QueuedRequest> m_requestQueue = [];
    private QueuedRequest? m_active;
    private bool m_networkCommunicationsUIActive;
    private bool m_canAllocRequestIDs;
    private int m_requestID;

    /// <summary>Counts the full loads, with each of which the numbers begin again.</summary>
    private int m_loadID;

    /// <summary>Calls were dropped for a change of profile, and their handlers will never hear.</summary>
    public event Action? OnRequestsAbandoned;

    public static bool IsActive => IsUsable;

    /// <summary>The profile that the queue was last set up for.</summary>
    public string PID { get; private set; } = "";

    /// <summary>The next call of this name isn't sent, and gets no answer.</summary>
    public string? CSRSimulateDroppedRequestEndpoint { get; set; }

    /// <summary>The next call of this name is sent, but gets no answer.</summary>
    public string? CSRSimulateDroppedResponseEndpoint { get; set; }

    public bool IsBlockingRequestInFlight => m_active is { BlockPlayerInput: true };

    public bool HasActiveRequests => m_active is not null;

    /// <summary>Nothing is under way, and nothing waits.</summary>
    public bool IsIdle => m_active is null && m_requestQueue.Count == 0;

    /// <summary>Whether a call is waiting or under way that the player has to wait for.</summary>
    public bool BlockingNetworkCommunicationsActive =>
        IsBlockingRequestInFlight || (m_requestQueue.Count > 0 && m_requestQueue.Any(request => request.BlockPlayerInput));

    /// <summary>How many sendings count as used up at the start. Without a number the service couldn't tell a second one from a second wish.</summary>
    private int InitRetryCount => m_canAllocRequestIDs ? 0 : MAX_REQUEST_RETRIES;

    private int MaxRetries => m_canAllocRequestIDs && !BlockingNetworkCommunicationsActive ? MAX_SILENT_RETRIES : MAX_REQUEST_RETRIES;

    /// <summary>Somebody else has logged in. What was asked for the player of before must not be done in their name.</summary>
    private bool IsForAnotherProfile => PID.Length > 0 && PID != LoginIDs.PID;

    /// <param name="data">The request message; null for a call that takes none.</param>
    /// <param name="responseHandler">Gets null when no answer could be had.</param>
    /// <returns>False: the call is refused, and the handler isn't called.</returns>
    public bool SendCGSRequest(string api, string call, object? data, Action<ServiceResponse?>? responseHandler, bool blockPlayerInput) =>
        SendCGSRequest(api, call, new Dictionary<string, object?> { [ServiceRoutes.MESSAGE_FIELD] = data }, responseHandler, blockPlayerInput);

    /// <param name="formData">For a call that takes several values, each under the name of its parameter.</param>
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

        // Written down now: the message may share objects with the session, which goes on while the call waits or is repeated.
        var form = Encode(formData).Fields.ToDictionary(field => field.Key, object? (field) => field.Value);
        m_requestQueue.Enqueue(new(Append(api, call), form, blockPlayerInput, dropsResponse, responseHandler));
        if (m_requestQueue.Count == 1)
            SendNext();
        return true;
    }

    /// <summary>Before player data is loaded. What was asked for another profile is dropped without a word.</summary>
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

    /// <summary>The service has forgotten its old answers, so the numbers begin again.</summary>
    public void OnInitPlayerDataSuccess() => (m_canAllocRequestIDs, m_requestID) = (true, 0);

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
            // The gate stays shut meanwhile, so that no later call gets ahead.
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

                yield return Reachability.Check();
                if (!Reachability.IsConnected)
                {
                    yield return WaitForConnection(queued.APIAndEndpoint);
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
