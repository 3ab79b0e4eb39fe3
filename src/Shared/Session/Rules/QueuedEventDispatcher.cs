namespace MORV.Shared;

/// <summary>Queues events until they are pumped, in the order in which they were posted.</summary>
public abstract class QueuedEventDispatcher : EventDispatcher
{
    private readonly Queue<EventData> m_eventQueue = [];

    public bool HasEventsQueued => m_eventQueue.Count > 0;

    public override void PostEvent(EventData eventData) => m_eventQueue.Enqueue(eventData);

    /// <summary>Dispatches the next event.</summary>
    public void PumpEventQueue()
    {
        if (m_eventQueue.TryDequeue(out var eventData))
            ProcessEvent(eventData);
    }
}

/// <summary>Dispatches events immediately. Events posted by a callback are queued until the current event has been handled.</summary>
public sealed class QueuedInPlaceEventDispatcher : QueuedEventDispatcher
{
    private bool m_queueRunning;

    public override void PostEvent(EventData eventData)
    {
        base.PostEvent(eventData);
        if (m_queueRunning)
            return;

        m_queueRunning = true;
        try
        {
            while (HasEventsQueued)
                PumpEventQueue();
        }
        finally
        {
            m_queueRunning = false;
        }
    }
}
