namespace Platform.Persistence;

/// <summary>The objects that this device keeps for a profile: one file each, and an index.</summary>
public sealed class PersistClient : Singleton<PersistClient>
{
    public const string DEFAULT_ID = "0";
    public const string SAVED_OBJECT_LIST_FILE = "SavedObjectList";

    /// <summary>By full id.</summary>
    private readonly Dictionary<string, PersistObjectWrap> m_objectMap = [];

    private string? m_pid;

    public bool IsInitialized => m_pid is not null;

    /// <summary>Reads all stored objects. They are options of the device, so those of an earlier profile pass to this one.</summary>
    public void Initialize(string pid)
    {
        m_pid = JsonCache.IsSafeID(pid) ? pid : DEFAULT_ID;
        m_objectMap.Clear();
        var index = PersistSerializer.DeserializeFile<SavedObjectList>(SAVED_OBJECT_LIST_FILE) ?? new();
        foreach (var storedID in index.StoredObjectIDs.Where(JsonCache.IsSafeID))
        {
            if (PersistSerializer.DeserializeFile<PersistObjectWrap>(storedID) is not { Object: not null } wrap)
                continue;
            var fullID = GetFullID(wrap.ContextID, wrap.ObjectID);
            m_objectMap[fullID] = wrap;
            if (fullID != storedID && PersistSerializer.SerializeToFile(fullID, wrap))
                SafeFile.Delete(PersistSerializer.GetFullPath(storedID));
        }
        if (!index.StoredObjectIDs.SequenceEqual(m_objectMap.Keys))
            SaveObjectList();
    }

    /// <summary>As "42-0-Sound": profile, context, object.</summary>
    public string GetFullID(string? contextID, string objectID) => $"{m_pid}-{contextID?.Replace('-', '_') ?? DEFAULT_ID}-{objectID}";

    public VersionedSaveData? GetObject(string objectID, string? contextID) =>
        m_objectMap.GetValueOrDefault(GetFullID(contextID, objectID))?.Object;

    /// <returns>False: it isn't on the disk. It stays in memory all the same.</returns>
    public bool SaveObject(VersionedSaveData data)
    {
        if (!IsInitialized || data.ReadOnly)
            return false;
        var fullID = GetFullID(data.ContextID, data.PersistObjectName);
        var isNew = m_objectMap.TryAdd(
            fullID, new() { ContextID = data.ContextID, ObjectID = data.PersistObjectName, LocalOnly = data.LocalOnly });
        var wrap = m_objectMap[fullID];
        (wrap.Object, wrap.Dirty) = (data, true);
        return PersistSerializer.SerializeToFile(fullID, wrap) && (!isNew || SaveObjectList());
    }

    public void DeleteObject(string objectID, string? contextID)
    {
        var fullID = GetFullID(contextID, objectID);
        SafeFile.Delete(PersistSerializer.GetFullPath(fullID));
        if (m_objectMap.Remove(fullID))
            SaveObjectList();
    }

    private bool SaveObjectList() =>
        PersistSerializer.SerializeToFile(
            SAVED_OBJECT_LIST_FILE, new SavedObjectList { PID = m_pid, StoredObjectIDs = [.. m_objectMap.Keys] });

    private sealed class SavedObjectList
    {
        public List<string> StoredObjectIDs { get; init; } = [];
        public string? PID { get; init; }
    }
}
