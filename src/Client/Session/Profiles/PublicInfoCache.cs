namespace MORV.Client;

/// <summary>What the service has told about players, or about guilds, and which of them screens are waiting for.</summary>
/// <param name="onNewWish">Somebody has asked for what isn't known.</param>
internal sealed class PublicInfoCache<T>(Action? onNewWish = null) where T : class
{
    private readonly Dictionary<string, Entry> m_entries = [];

    /// <summary>They stay until an answer has come, so that a lost one leaves no screen waiting for ever.</summary>
    private readonly HashSet<string> m_wishes = [];

    /// <summary>The service was asked for these and didn't know them. Screens ask again after each answer, and needn't hurry any more.</summary>
    private readonly HashSet<string> m_unknown = [];

    public bool HasWishes => m_wishes.Count > 0;

    /// <summary>Those that failed to load, and those whose answer has grown old.</summary>
    public IEnumerable<string> Stale => m_entries.Where(entry => entry.Value.IsStale).Select(entry => entry.Key);

    public IEnumerable<T> Values => m_entries.Values.Select(entry => entry.Value);

    /// <summary>Without counting as a use.</summary>
    public T? Peek(string id) => m_entries.GetValueOrDefault(id)?.Value;

    /// <returns>Null: it isn't known, and is wished for now.</returns>
    public T? Ask(string id)
    {
        if (m_entries.TryGetValue(id, out var entry))
            return (m_entries[id] = entry with { LastClientRequestedTime = Session.UtcNow }).Value;
        if (m_wishes.Add(id) && !m_unknown.Contains(id))
            onNewWish?.Invoke();
        return null;
    }

    public T Store(string id, T value, bool loadError = false)
    {
        var lastAskedFor = m_entries.GetValueOrDefault(id)?.LastClientRequestedTime ?? Session.UtcNow;
        m_entries[id] = new(value, Session.UtcNow, lastAskedFor, loadError);
        m_wishes.Remove(id);
        m_unknown.Remove(id);
        return value;
    }

    /// <summary>The service has been asked for these, whether it knew them or not.</summary>
    public void MarkAnswered(IEnumerable<string>? ids)
    {
        m_wishes.ExceptWith(ids ?? []);
        m_unknown.UnionWith(ids ?? []);
    }

    /// <summary>Drops what nobody has asked for lately.</summary>
    public void Expunge()
    {
        foreach (var (id, entry) in m_entries)
        {
            if (SecondsSince(entry.LastClientRequestedTime) >= PublicPlayerInfoManager.EXPUNDGE_TIME_SECS)
                m_entries.Remove(id);
        }
    }

    public List<string> GetDue() => [.. m_wishes.Union(Stale)];

    public void ClearWishes()
    {
        m_wishes.Clear();
        m_unknown.Clear();
    }

    public void Clear()
    {
        m_entries.Clear();
        ClearWishes();
    }

    private static double SecondsSince(DateTime time) => (Session.UtcNow - time).TotalSeconds;

    private sealed record Entry(T Value, DateTime LastServerQueryTime, DateTime LastClientRequestedTime, bool LoadError)
    {
        public bool IsStale => LoadError || SecondsSince(LastServerQueryTime) >= PublicPlayerInfoManager.REQUERY_TIME_SECS;
    }
}
