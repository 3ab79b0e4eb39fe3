// Loads sections before they are needed, and keeps them until they are released.
public sealed partial class StringTable
{
    private readonly Dictionary<string, List<StringTableLoadedDelegate?>> m_pendingLoads = [];

    public delegate void StringTableLoadedDelegate(string sectionName, bool isLoaded);

    /// <summary>Schedules a load. By default it is executed immediately.</summary>
    public Action<Action> StartLoad { get; init; } = load => load();

    /// <summary>Loads a section. Reference-counted: each successful request must be undone with <see cref="ReleaseStringSection"/>.</summary>
    /// <param name="onLoaded">Called exactly once, in the order of the requests; immediately if the section is already loaded.</param>
    /// <returns>Always true.</returns>
    public bool LoadStringSection(string sectionName, StringTableLoadedDelegate? onLoaded = null)
    {
        if (m_pendingLoads.TryGetValue(sectionName, out var waiting))
        {
            waiting.Add(onLoaded);
            return true;
        }

        m_pendingLoads[sectionName] = waiting = [onLoaded];
        if (GetSection(sectionName) is null)
            StartLoad(() => OnStringsLoaded(sectionName, waiting));
        else
            OnStringsLoaded(sectionName, waiting);
        return true;
    }

    /// <returns>False if the section isn't loaded.</returns>
    [PublicAPI]
    public bool ReleaseStringSection(string sectionName)
    {
        if (GetSection(sectionName) is not { } section)
            return false;

        if (section.RemoveRef())
            m_stringTable.TryRemove(sectionName, out _);
        return true;
    }

    /// <summary>Forgets the pending requests for a section, so that the next one starts a new load.</summary>
    public void RemovePending(string sectionName) => m_pendingLoads.Remove(sectionName);

    public void OnStringsLoaded(string sectionName, List<StringTableLoadedDelegate?> waiting)
    {
        // If a previous lookup has found no such section, it remains missing until the table is cleared.
        if (GetSection(sectionName) is null && Read(sectionName) is { } read)
            AddStringSection(read);

        // This must come first, because the callbacks may request the section again or release it.
        RemovePending(sectionName);
        var section = GetSection(sectionName);
        waiting.ForEach(_ => section?.AddRef());
        waiting.ForEach(onLoaded => onLoaded?.Invoke(sectionName, section is not null));
    }
}
