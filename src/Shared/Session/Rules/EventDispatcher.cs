namespace MORV.Shared;

/// <summary>Passes events to the callbacks that are registered for their exact type.</summary>
public abstract class EventDispatcher
{
    private readonly Dictionary<Type, Action<EventData>?> m_eventTable = [];

    public void RegisterEvent(Type type, Action<EventData> callback) =>
        m_eventTable[type] = m_eventTable.GetValueOrDefault(type) + callback;

    public void UnregisterEvent(Type type, Action<EventData> callback) =>
        m_eventTable[type] = m_eventTable.GetValueOrDefault(type) - callback;

    public abstract void PostEvent(EventData eventData);

    protected void ProcessEvent(EventData eventData) => m_eventTable.GetValueOrDefault(eventData.GetType())?.Invoke(eventData);
}

/// <summary>Dispatches events immediately, even if they are posted by a callback.</summary>
public sealed class DirectEventDispatcher : EventDispatcher
{
    public override void PostEvent(EventData eventData) => ProcessEvent(eventData);
}
