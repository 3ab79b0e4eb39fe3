namespace MORV.Client;

/// <summary>Caches what the service has sent about players or guilds, and keeps track of the data that screens are waiting for.</summary>
internal sealed class PublicInfoCache<T> where T : class
{
    private readonly Dictionary<string, Entry> m_entries = [];

    /// <summary>Requested ids. They stay until an answer has arrived, so that a lost answer leaves no screen waiting for ever.</summary>
    private readonly HashSet<string> m_wishes = [];

    public bool HasWishes => m_wishes.Count > 0;

    /// <summary>Entries that failed to load, and those that are outdated.</summary>
    public IEnumerable<string> Stale => m_entries.Where(entry => entry.Value.IsStale).Select(entry => entry.Key);

    public IEnumerable<T> Values => m_entries.Values.Select(entry => entry.Value);

    /// <summary>Returns an entry without counting it as used.</summary>
    public T? Peek(string id) => m_entries.GetValueOrDefault(id)?.Value;

    /// <returns>Null if it isn't known. It's then requested.</returns>
    public T? Ask(string id)
    {
        if (m_entries.TryGetValue(id, out var entry))
            return (m_entries[id] = entry with { LastClientRequestedTime = Session.UtcNow }).Value;
        m_wishes.Add(id);
        return null;
    }

    public T Store(string id, T value, bool loadError = false)
    {
        var lastAskedFor = m_entries.GetValueOrDefault(id)?.LastClientRequestedTime ?? Session.UtcNow;
        m_entries[id] = new(value, Session.UtcNow, lastAskedFor, loadError);
        m_wishes.Remove(id);
        return value;
    }

    /// <summary>Called when the service has answered a request for these ids, whether it knew them or not.</summary>
    public void MarkAnswered(IEnumerable<string>? ids) => m_wishes.ExceptWith(ids ?? []);

    /// <summary>Removes entries that nobody has asked for lately.</summary>
    public void Expunge()
    {
        foreach (var (id, entry) in m_entries)
        {
            if (SecondsSince(entry.LastClientRequestedTime) >= PublicPlayerInfoManager.EXPUNDGE_TIME_SECS)
                m_entries.Remove(id);
        }
    }

    public List<string> GetDue() => [.. m_wishes.Union(Stale)];

    public void ClearWishes() => m_wishes.Clear();

    public void Clear()
    {
        m_entries.Clear();
        ClearWishes();
    }

    /// <summary>A time in the future comes from a wrong clock, and counts as equally long ago.</summary>
    private static double SecondsSince(DateTime time) => (Session.UtcNow - time).Duration().TotalSeconds;

    private sealed record Entry(T Value, DateTime LastServerQueryTime, DateTime LastClientRequestedTime, bool LoadError)
    {
        public bool IsStale => LoadError || SecondsSince(LastServerQueryTime) >= PublicPlayerInfoManager.REQUERY_TIME_SECS;
    }
}
