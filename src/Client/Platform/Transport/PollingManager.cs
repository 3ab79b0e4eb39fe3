namespace MORV.Client;

/// <summary>Ticks once a second, and sends all polls that are due in one request.</summary>
[StartsWithGame(StartOrder.Polling)]
public sealed class PollingManager : MonoSingleton<PollingManager>
{
    private const float POLLING_INTERVAL = 1;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PollingManager));

    private readonly List<PollingItem> m_pollingItems = [];
    private List<ServicePollingItem> m_retries = [];
    private bool m_waitingForResponse;

    /// <summary>The player for whom polling was started. Null if it hasn't been started.</summary>
    private string? m_cid;

    public event Action? OnInitialized;

    public static bool IsInitialized => HasInstance && Instance.m_cid == LoginIDs.CID;

    /// <summary>The number of the current tick.</summary>
    public int Interval { get; private set; }

    public static bool CanRetry(PollingResponseStatus status) =>
        status is PollingResponseStatus.DataLoadFail or PollingResponseStatus.SaveError;

    /// <summary>Starts polling, unless it is already running for this player.</summary>
    public void Initialize()
    {
        if (IsInitialized)
            return;
        m_cid = LoginIDs.CID;
        Interval = 0;
        m_retries = [];
        CancelRoutines();
        StartRoutine(Poll());
        OnInitialized?.Invoke();
    }

    public void RegisterPollingItem(PollingItem item)
    {
        if (!m_pollingItems.Contains(item))
            m_pollingItems.Add(item);
    }

    public void UnregisterPollingItem(PollingItem item) => m_pollingItems.Remove(item);

    public IEnumerator PollService(List<ServicePollingItem> batch)
    {
        var request = new PollGroupRequestMessage { Messages = batch.ConvertAll(item => item.GetRequestMessage()) };
        m_waitingForResponse = true;
        var isSent = ServiceManager.Instance.SendCGSRequest(POLLING_API, "ProcessPollRequests", request, response =>
        {
            m_waitingForResponse = false;
            if (response?.Get<PollGroupResponseMessage>() is { } answer)
                OnAnswer(batch, request, answer);

            // The response was lost, so it isn't known what the service has changed.
            else if (response is null && !WWWManager.HasInvalidToken())
                PlayerDataManager.Instance.ForcePlayerDataReload();
        }, blockPlayerInput: false);

        if (isSent)
            yield return Wait.Until(() => !m_waitingForResponse);
        else
            ServiceManager.LogError(PlayerDataResponseStatus.SendError, "Error sending PollService Message to server", "PollService");
    }

    protected override void OnCreateInstance() => ServiceManager.Instance.OnRequestsAbandoned += () => m_waitingForResponse = false;

    private IEnumerator Poll()
    {
        yield return Wait.Until(() => PersistManager.Instance.IsReady);
        for (; !WWWManager.HasInvalidToken(); Interval++)
        {
            // During a login, polling only pauses: it may lead back to the same player, whose data then isn't reloaded.
            while (!LoginIDs.HasValidCID)
                yield return null;
            if (!IsInitialized)
                break;

            var due = m_pollingItems.ToList().FindAll(item => item.CanTrigger(Interval));
            var batch = due.OfType<ServicePollingItem>().ToList();
            m_retries.RemoveAll(retry => !m_pollingItems.Contains(retry) || batch.Exists(item => item.Function == retry.Function));
            batch.AddRange(m_retries);
            m_retries = [];

            foreach (var item in due.Union(batch))
                item.OnPollBegin();
            foreach (var item in due.OfType<InternalPollingItem>())
                Complete(item, item.ExecutePolling);
            if (batch.Count > 0)
                yield return PollService(batch);
            yield return Wait.RealSeconds(POLLING_INTERVAL);
        }

        // Another player has logged in. Reset, so that polling can start again if the previous player returns.
        if (!IsInitialized)
            m_cid = null;
    }

    private void OnAnswer(List<ServicePollingItem> batch, PollGroupRequestMessage request, PollGroupResponseMessage answer)
    {
        if (CanRetry(answer.Status))
            m_retries = batch;
        if (answer.Status != PollingResponseStatus.None)
            return;

        foreach (var (item, message, response) in batch.Zip(request.Messages, answer.PollingResponseObjects))
            Complete(item, () => item.HandleResponse(message.Data, response));
        GameManager.Session.EnablePvPService(answer.PvPEnabled);
        GameManager.Session.CMAControlledFeatures.EnableServices(answer);
    }

    /// <summary>Completes a poll, even if it has failed: a forced one would otherwise be repeated each second.</summary>
    private static void Complete(PollingItem item, Action work)
    {
        Try(work);
        Try(item.OnPollComplete);

        // An exception in one poll must not lose the responses of the others or stop the polling.
        static void Try(Action step)
        {
            try
            {
                step();
            }
            catch (Exception fault)
            {
                sm_log.Error("A poll failed", fault);
            }
        }
    }
}
