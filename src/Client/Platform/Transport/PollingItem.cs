namespace MORV.Client;

/// <summary>Something that is polled at a regular interval.</summary>
/// <param name="interval">The number of ticks between two polls. A tick takes one second.</param>
/// <param name="canTriggerCheck">Called when the poll is due. If it returns false, the poll is skipped.</param>
public abstract class PollingItem(int interval, Func<bool>? canTriggerCheck, bool triggerImmediately)
{
    private bool m_forceTrigger = triggerImmediately;

    /// <summary>Whether another poll was forced while one is running, which may have started too early to know the reason.</summary>
    private bool m_isForcedAnew;

    public int Interval { get; set => field = Math.Max(value, 1); } = Math.Max(interval, 1);

    /// <summary>Called after each completed poll.</summary>
    public Action? FinalCallback { get; set; }

    /// <summary>The number of remaining polls. If below 1, there is no limit.</summary>
    public int NumPolls { get; set; } = -1;

    public bool CanTrigger(int tick) => m_forceTrigger || (tick % Interval == 0 && (canTriggerCheck?.Invoke() ?? true));

    /// <summary>Makes the poll due with the next tick, regardless of its interval and check.</summary>
    public void ForceTrigger() => m_forceTrigger = m_isForcedAnew = true;

    public void OnPollBegin() => m_isForcedAnew = false;

    public void OnPollComplete()
    {
        m_forceTrigger = m_isForcedAnew;
        DecrementPollCount();
        FinalCallback?.Invoke();
    }

    /// <summary>Counts a completed poll. After the last one, the item is unregistered.</summary>
    public void DecrementPollCount()
    {
        if (NumPolls > 0 && --NumPolls == 0)
            PollingManager.Instance.UnregisterPollingItem(this);
    }
}

/// <summary>A poll that doesn't involve the service.</summary>
public sealed class InternalPollingItem(int interval, Action poll, Func<bool>? canTriggerCheck = null, bool triggerImmediately = false)
    : PollingItem(interval, canTriggerCheck, triggerImmediately)
{
    public void ExecutePolling() => poll();
}

/// <summary>A poll that calls a function of the service.</summary>
/// <param name="responseHandler">Receives the request and the response. Returns false if the response is invalid.</param>
public sealed class ServicePollingItem(
    int interval, string function, Func<object?, object?, bool>? responseHandler, Func<bool>? canTriggerCheck = null,
    bool triggerImmediately = false) : PollingItem(interval, canTriggerCheck, triggerImmediately)
{
    public string Function => function;

    /// <summary>Creates the request's data each time the poll is sent.</summary>
    public Func<object?>? RequestDataProvider { get; init; }

    public Func<object?, object?, bool>? ResponseHandler { get; set; } = responseHandler;

    public bool ReceivedSuccessfulResponse { get; set; }

    public PollRequestMessage GetRequestMessage() => new(function, RequestDataProvider?.Invoke());

    public void HandleResponse(object? requestData, object? response) =>
        ReceivedSuccessfulResponse |= ResponseHandler?.Invoke(requestData, response) ?? true;
}
