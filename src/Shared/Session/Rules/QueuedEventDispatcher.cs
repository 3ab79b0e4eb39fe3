namespace MORV.Shared;

/// <summary>Keeps events until they are pumped, the oldest first.</summary>
public abstract class QueuedEventDispatcher : EventDispatcher
{
    private readonly Queue<EventData> m_eventQueue = [];

    public bool HasEventsQueued => m_eventQueue.Count > 0;

    public override void PostEvent(EventData eventData) => m_eventQueue.Enqueue(eventData);

    /// <summary>Delivers one event.</summary>
    public void PumpEventQueue()
    {
        if (m_eventQueue.TryDequeue(out var eventData))
            ProcessEvent(eventData);
    }
}

/// <summary>Delivers before the post returns; what a callback posts comes after the event in hand, never within it.</summary>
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
