namespace MORV.Shared;

/// <summary>The context in which a rule is evaluated. It contains arbitrary objects, which are found by their exact type.</summary>
public class EventParticipant
{
    private const int USUAL_SIZE = 7;

    private readonly List<EventData> m_eventData = new(USUAL_SIZE);

    public EventParticipant(params ReadOnlySpan<EventData> eventData) => m_eventData.AddRange(eventData);

    /// <summary>Creates a new context with the same objects.</summary>
    public EventParticipant(EventParticipant other) => CopyFrom(other);

    public GameSession? Session => GetDataByType<GameSession>();

    public void AddData(EventData data) => m_eventData.Add(data);

    public void RemoveData(EventData data) => m_eventData.Remove(data);

    public void ClearAllData() => m_eventData.Clear();

    /// <summary>Replaces all objects.</summary>
    public void Reset(params ReadOnlySpan<EventData> eventData)
    {
        ClearAllData();
        m_eventData.AddRange(eventData);
    }

    public void CopyFrom(EventParticipant other)
    {
        m_eventData.Clear();
        m_eventData.AddRange(other.m_eventData);
    }

    public virtual EventParticipant Clone()
    {
        var clone = new EventParticipant(this);
        for (var i = 0; i < m_eventData.Count; i++)
            clone.m_eventData[i] = m_eventData[i].Clone() ?? m_eventData[i];
        return clone;
    }

    /// <summary>Returns the first object of exactly this type. Derived types aren't found.</summary>
    public T? GetDataByType<T>() where T : EventData
    {
        foreach (var data in m_eventData)
        {
            if (data.GetType() == typeof(T))
                return (T)data;
        }
        return null;
    }

    public T GetOrCreateDataByType<T>() where T : EventData, new() => GetDataByType<T>() ?? AddNew<T>();

    public bool RemoveDataByType<T>() where T : EventData => GetDataByType<T>() is { } data && m_eventData.Remove(data);

    /// <summary>Returns a copy of an object without adding it. If there is none, a new object can be created and added.</summary>
    [PublicAPI]
    public T? CloneDataByType<T>(bool create = false) where T : EventData, new() =>
        GetDataByType<T>() is { } data ? data.Clone() as T : create ? AddNew<T>() : null;

    /// <summary>Loads a template with the session's loader.</summary>
    public T? LoadAsset<T>(int templateTID) where T : TemplateObject => Session?.Loader.LoadAsset<T>(templateTID);

    private T AddNew<T>() where T : EventData, new()
    {
        var data = new T();
        m_eventData.Add(data);
        return data;
    }
}
