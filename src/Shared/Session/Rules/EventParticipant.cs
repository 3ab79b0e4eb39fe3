namespace MORV.Shared;

/// <summary>The context of a rule: a bag of whatever the caller knows, looked up by exact class.</summary>
public class EventParticipant
{
    private const int USUAL_SIZE = 7;

    private readonly List<EventData> m_eventData = new(USUAL_SIZE);

    public EventParticipant(params ReadOnlySpan<EventData> eventData) => m_eventData.AddRange(eventData);

    /// <summary>A new bag with the same objects.</summary>
    public EventParticipant(EventParticipant other) => CopyFrom(other);

    public GameSession? Session => GetDataByType<GameSession>();

    public void AddData(EventData data) => m_eventData.Add(data);

    public void RemoveData(EventData data) => m_eventData.Remove(data);

    public void ClearAllData() => m_eventData.Clear();

    /// <summary>From now on the bag holds these and nothing else.</summary>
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

    /// <summary>The first object of exactly this class: a subclass isn't found.</summary>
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

    /// <summary>A copy of the object, which isn't added; where there is none, a new one that is added, if asked for.</summary>
    public T? CloneDataByType<T>(bool create = false) where T : EventData, new() =>
        GetDataByType<T>() is { } data ? data.Clone() as T : create ? AddNew<T>() : null;

    /// <summary>A template, through the loader of the session in the bag.</summary>
    public T? LoadAsset<T>(int templateTID) where T : TemplateObject => Session?.Loader.LoadAsset<T>(templateTID);

    private T AddNew<T>() where T : EventData, new()
    {
        var data = new T();
        m_eventData.Add(data);
        return data;
    }
}
