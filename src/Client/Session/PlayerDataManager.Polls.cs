namespace MORV.Client;

// Polls fetch whatever changes with the service's time. They run from the end of one full load to the start of the next.
public sealed partial class PlayerDataManager
{
    private readonly List<ServicePollingItem> m_polls = [];

    /// <summary>Raised after each full load. Each area then starts its polls with <see cref="StartPoll"/>.</summary>
    public event Action? OnPollsStart;

    private void StartPolls()
    {
        PollingManager.Instance.Initialize();
        OnPollsStart?.Invoke();
    }

    private void StopPolls()
    {
        m_polls.ForEach(PollingManager.Instance.UnregisterPollingItem);
        m_polls.Clear();
    }

    /// <summary>
    /// Starts a poll, which runs until it is stopped or the next full load begins. A running poll of the same function is replaced.
    /// </summary>
    public void StartPoll(ServicePollingItem poll)
    {
        StopPoll(poll.Function);
        m_polls.Add(poll);
        PollingManager.Instance.RegisterPollingItem(poll);
    }

    /// <summary>Does nothing if it isn't running.</summary>
    public void StopPoll(string function)
    {
        if (m_polls.Find(poll => poll.Function == function) is not { } running)
            return;
        PollingManager.Instance.UnregisterPollingItem(running);
        m_polls.Remove(running);
    }

    /// <summary>Starts a poll whose answer is applied like that of a call. It's sent on the first tick, whatever its check says.</summary>
    /// <param name="data">Returns the request's data. Called each time the request is sent.</param>
    public void StartApplyingPoll(int interval, string function, string endpoint, Func<bool>? check = null, Func<object?>? data = null) =>
        StartPoll(new ServicePollingItem(
            interval, function, (_, answer) => ApplyPollAnswer(function, endpoint, answer), check, triggerImmediately: true)
        {
            RequestDataProvider = data,
        });

    /// <inheritdoc cref="ApplyPollAnswer{T}"/>
    public bool ApplyPollAnswer(string function, string endpoint, object? answer) =>
        ApplyPollAnswer<InventoryModifyingResponseMessage>(function, endpoint, answer);

    /// <summary>Applies the answer to a poll. Errors are only logged, because the poll is repeated anyway.</summary>
    public bool ApplyPollAnswer<T>(string function, string endpoint, object? answer) where T : InventoryModifyingResponseMessage
    {
        switch (answer)
        {
            case T { Status: PlayerDataResponseStatus.None } changes:
                return TryApply(endpoint, () => changes.Apply(Session, new(endpoint)));
            case T refused:
                ServiceManager.LogError(refused.Status, $"{function} returned error", function);
                return false;
            default:
                var error = $"{function} returned data that was not in the expected {typeof(T).Name} format";
                ServiceManager.LogError(PlayerDataResponseStatus.ServerResponseCorrupt, error, function);
                return false;
        }
    }
}
