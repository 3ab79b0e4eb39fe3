// Sections that are asked for ahead of their first use, and held until they are released.
public sealed partial class StringTable
{
    private readonly Dictionary<string, List<StringTableLoadedDelegate?>> m_pendingLoads = [];

    public delegate void StringTableLoadedDelegate(string sectionName, bool isLoaded);

    /// <summary>Runs a load later. Unless it is set, a load is done inside the call that asks for it.</summary>
    public Action<Action> StartLoad { get; init; } = load => load();

    /// <summary>Each request that ends with the section loaded holds it until <see cref="ReleaseStringSection"/>.</summary>
    /// <param name="onLoaded">Called exactly once, in the order of the requests; at once if the section is there.</param>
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

    /// <returns>False: no such section is loaded.</returns>
    public bool ReleaseStringSection(string sectionName)
    {
        if (GetSection(sectionName) is not { } section)
            return false;

        if (section.RemoveRef())
            m_stringTable.TryRemove(sectionName, out _);
        return true;
    }

    /// <summary>The next request for this section starts a load of its own.</summary>
    public void RemovePending(string sectionName) => m_pendingLoads.Remove(sectionName);

    private void OnStringsLoaded(string sectionName, List<StringTableLoadedDelegate?> waiting)
    {
        // A section that a lookup has recorded as missing stays so until the table is cleared.
        if (GetSection(sectionName) is null && Read(sectionName) is { } read)
            AddStringSection(read);

        // First of all: who is called may ask for the section again, or release it.
        RemovePending(sectionName);
        var section = GetSection(sectionName);
        waiting.ForEach(_ => section?.AddRef());
        waiting.ForEach(onLoaded => onLoaded?.Invoke(sectionName, section is not null));
    }
}
