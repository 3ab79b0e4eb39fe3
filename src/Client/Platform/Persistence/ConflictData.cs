namespace Platform.Persistence;

/// <summary>The stored objects of one profile, so that the player can compare it with another.</summary>
public sealed class ConflictData(string pid)
{
    private readonly Dictionary<string, Dictionary<string, object?>> m_conflictMap = [];

    public string PID => pid;

    /// <summary>Returns the contexts. "0" stands for no context.</summary>
    public IReadOnlyList<string> GetContextIDs() => [.. m_conflictMap.Keys];

    public IReadOnlyList<string> GetObjectIDs(string? contextID) => [.. ObjectsOf(contextID)?.Keys.AsEnumerable() ?? []];

    public object? GetSaveDataObject(string objectID, string? contextID) => ObjectsOf(contextID)?.GetValueOrDefault(objectID);

    public T? GetSaveDataObject<T>(string objectID, string? contextID) where T : class => GetSaveDataObject(objectID, contextID) as T;

    public void SetSaveDataObject(object? saveData, string objectID, string? contextID)
    {
        m_conflictMap.TryAdd(contextID ?? PersistClient.DEFAULT_ID, []);
        ObjectsOf(contextID)![objectID] = saveData;
    }

    private Dictionary<string, object?>? ObjectsOf(string? contextID) => m_conflictMap.GetValueOrDefault(contextID ?? PersistClient.DEFAULT_ID);
}
