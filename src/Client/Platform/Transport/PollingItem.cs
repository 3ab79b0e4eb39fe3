namespace MORV.Client;

/// <summary>Something that is looked after every few seconds.</summary>
/// <param name="interval">In ticks of one second.</param>
/// <param name="canTriggerCheck">Asked when it is due; false lets this tick pass.</param>
public abstract class PollingItem(int interval, Func<bool>? canTriggerCheck, bool triggerImmediately)
{
    private bool m_forceTrigger = triggerImmediately;

    /// <summary>Since the poll that is under way was begun, which knows nothing of the reason.</summary>
    private bool m_isForcedAnew;

    public int Interval { get; set => field = Math.Max(value, 1); } = Math.Max(interval, 1);

    /// <summary>After each completed poll.</summary>
    public Action? FinalCallback { get; set; }

    /// <summary>How many polls are left; below 1: no end.</summary>
    public int NumPolls { get; set; } = -1;

    public bool CanTrigger(int tick) => m_forceTrigger || (tick % Interval == 0 && (canTriggerCheck?.Invoke() ?? true));

    /// <summary>It is due with the next tick, whatever its interval and check say.</summary>
    public void ForceTrigger() => m_forceTrigger = m_isForcedAnew = true;

    public void OnPollBegin() => m_isForcedAnew = false;

    public void OnPollComplete()
    {
        m_forceTrigger = m_isForcedAnew;
        DecrementPollCount();
        FinalCallback?.Invoke();
    }

    /// <summary>After the last one it is no longer polled.</summary>
    public void DecrementPollCount()
    {
        if (NumPolls > 0 && --NumPolls == 0)
            PollingManager.Instance.UnregisterPollingItem(this);
    }
}

/// <summary>A poll that needs no service.</summary>
public sealed class InternalPollingItem(int interval, Action poll, Func<bool>? canTriggerCheck = null, bool triggerImmediately = false)
    : PollingItem(interval, canTriggerCheck, triggerImmediately)
{
    public void ExecutePolling() => poll();
}

/// <summary>A poll function of the service.</summary>
/// <param name="responseHandler">Gets what was sent and what came back; false: that was no good answer.</param>
public sealed class ServicePollingItem(
    int interval, string function, Func<object?, object?, bool>? responseHandler, Func<bool>? canTriggerCheck = null,
    bool triggerImmediately = false) : PollingItem(interval, canTriggerCheck, triggerImmediately)
{
    public string Function => function;

    /// <summary>Asked each time the poll is sent.</summary>
    public Func<object?>? RequestDataProvider { get; init; }

    public Func<object?, object?, bool>? ResponseHandler { get; set; } = responseHandler;

    public bool ReceivedSuccessfulResponse { get; set; }

    public PollRequestMessage GetRequestMessage() => new(function, RequestDataProvider?.Invoke());

    public void HandleResponse(object? requestData, object? response) =>
        ReceivedSuccessfulResponse |= ResponseHandler?.Invoke(requestData, response) ?? true;
}
