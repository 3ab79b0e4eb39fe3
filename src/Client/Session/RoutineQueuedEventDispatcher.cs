namespace MORV.Client;

/// <summary>Delivers one event per frame.</summary>
public sealed class RoutineQueuedEventDispatcher : QueuedEventDispatcher
{
    /// <summary>All such dispatchers share this name, so that only one of them delivers events at a time.</summary>
    public const string EVENT_PUMP_CR_NAME = "PumpEvents";

    public RoutineQueuedEventDispatcher() => StartEventPump();

    [PublicAPI]
    public static void StopEventPump() => Runnable.Stop(EVENT_PUMP_CR_NAME);

    public void StartEventPump()
    {
        if (Runnable.TrackedCount(EVENT_PUMP_CR_NAME) == 0)
            Runnable.Run(PumpEvents(), EVENT_PUMP_CR_NAME);
    }

    private IEnumerator PumpEvents()
    {
        while (true)
        {
            PumpEventQueue();
            yield return Wait.Frame;
        }
    }
}
