namespace MORV.Client;

// What changes by the service's clock is asked for by polls. They run from the end of one full load to the start of the next.
public sealed partial class PlayerDataManager
{
    private readonly List<ServicePollingItem> m_polls = [];

    /// <summary>After each full load: areas start their polls now, with <see cref="StartPoll"/>.</summary>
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

    /// <summary>It runs until it is stopped or the next full load begins. One that runs already begins anew.</summary>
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

    /// <summary>A poll whose answer is applied like that of a call. It is sent on the first tick, whatever its check says.</summary>
    /// <param name="data">Asked for the request's data each time that it is sent.</param>
    public void StartApplyingPoll(int interval, string function, string endpoint, Func<bool>? check = null, Func<object?>? data = null) =>
        StartPoll(new ServicePollingItem(
            interval, function, (_, answer) => ApplyPollAnswer(function, endpoint, answer), check, triggerImmediately: true)
        {
            RequestDataProvider = data,
        });

    /// <summary>A poll that fails shows the player nothing: it comes again.</summary>
    public bool ApplyPollAnswer(string function, string endpoint, object? answer)
    {
        switch (answer)
        {
            case InventoryModifyingResponseMessage { Status: PlayerDataResponseStatus.None } changes:
                return TryApply(endpoint, () => changes.Apply(Session, new(endpoint)));
            case InventoryModifyingResponseMessage refused:
                ServiceManager.LogError(refused.Status, $"{function} returned error", function);
                return false;
            default:
                var error = $"{function} returned data that was not in the expected InventoryModifyingResponseMessage format";
                ServiceManager.LogError(PlayerDataResponseStatus.ServerResponseCorrupt, error, function);
                return false;
        }
    }
}
