namespace Platform.Persistence;

// The local side of the store: objects in memory, their files, and the index.
public sealed partial class PersistClient
{
    /// <summary>Whether objects may be changed. Not until it is clear which profile they belong to.</summary>
    private bool IsOpen => m_savedObjectList is not null && CurrentState is not (State.Initializing or State.ConflictDetection);

    /// <summary>Returns an object if it is in memory.</summary>
    public object? GetObject(string objectID, string? contextID) => m_objectMap.GetValueOrDefault(GetFullID(contextID, objectID))?.Object;

    /// <summary>Saves an object to disk now, and to the service with the next flush.</summary>
    public void SaveObject(object value, string objectID, string? contextID, bool localOnly)
    {
        if (!IsOpen)
            return;
        var wrap = m_objectMap.GetValueOrDefault(GetFullID(contextID, objectID)) ?? new(Escape(contextID), objectID, 0, value, null, localOnly);
        wrap.WrappedObject = value;
        (value as PersistDeviceData)?.DeviceID = m_deviceID;
        if (wrap.IsReadOnly)
            return;
        wrap.Dirty = true;
        SaveObjectLocal(wrap);
    }

    /// <summary>Saves an object to disk. It is kept in memory even if that fails.</summary>
    public void SaveObjectLocal(PersistObjectWrap wrap)
    {
        var fullID = GetFullID(wrap);
        if (m_savedObjectList is null || !JsonCache.IsSafeID(fullID))
            return;
        SerializeToFile(fullID, wrap);
        m_objectMap[fullID] = wrap;
        m_savedObjectList.Add(fullID);
        SaveObjectList();
    }

    /// <summary>Saves all objects again, when there may be room on the disk.</summary>
    public void SaveAllLocalObjects()
    {
        foreach (var (fullID, wrap) in m_objectMap.Where(entry => !entry.Value.IsReadOnly))
            SerializeToFile(fullID, wrap);
        SaveObjectList();
    }

    public void SaveObjectList()
    {
        if (m_savedObjectList is { Dirty: true } index)
            index.Dirty = !SerializeToFile(SAVED_OBJECT_LIST_FILE, index);
    }

    public bool SerializeToFile(string fileTitle, object value) => m_serializer.SerializeToFile(fileTitle, value, OnSaveObjectLocalFailed);

    /// <param name="objectID">Null for all objects.</param>
    /// <param name="localOnly">Whether to load only from this device.</param>
    public void LoadObject(LoadDone? callback, string? contextID = null, string? objectID = null, bool localOnly = false) =>
        Runnable.Run(LoadObjectInternal(callback, contextID, objectID, localOnly), ROUTINE);

    /// <param name="objectID">Null for all objects of all contexts.</param>
    /// <returns>Whether all requested objects were already in memory.</returns>
    public bool LoadObjectLocal(LoadDone? callback, string? contextID, string? objectID)
    {
        var wanted = objectID is null ? m_savedObjectList?.StoredObjectIDs ?? [] : [GetFullID(contextID, objectID)];
        var missing = wanted.FindAll(fullID => !m_objectMap.ContainsKey(fullID));
        var taken = missing.Select(Read).OfType<PersistObjectWrap>().ToList();
        foreach (var wrap in taken)
            m_objectMap[GetFullID(wrap)] = wrap;

        var alreadyLoaded = wanted.Count > 0 && missing.Count == 0;
        if (callback is not null)
        {
            SetDefaultState();
            callback(success: true, alreadyLoaded, error: null, taken);
        }
        return alreadyLoaded;
    }

    /// <param name="localOnly">Whether to keep the service's copy.</param>
    public void DeleteObject(string objectID, string? contextID, bool localOnly, Action? onDeleted)
    {
        var fullID = GetFullID(contextID, objectID);
        var mayGo = IsOpen && m_objectMap.GetValueOrDefault(fullID) is not { IsReadOnly: true };
        if (mayGo)
            DeleteObjectLocal(fullID);
        if (mayGo && !localOnly)
            Runnable.Run(DeleteObjectWeb(objectID, contextID, onDeleted), nameof(DeleteObjectWeb));
        else
            onDeleted?.Invoke();
    }

    public void DeleteObjectLocal(string fullObjectId)
    {
        DeleteFile(fullObjectId);
        m_savedObjectList?.Remove(fullObjectId);
        SaveObjectList();
        m_objectMap.Remove(fullObjectId);
    }

    /// <summary>Deletes all objects and the index. Nothing is stored after that until the next initialisation.</summary>
    public void DeleteAllLocalObjects()
    {
        if (m_savedObjectList is null)
            return;
        m_savedObjectList.StoredObjectIDs.ForEach(DeleteFile);
        DeleteFile(SAVED_OBJECT_LIST_FILE);
        m_objectMap.Clear();
        m_savedObjectList = null;
    }

    /// <summary>Deletes all objects whose id contains this text, one after another, on the device and on the service.</summary>
    [PublicAPI]
    public void DeleteMatchingObjects(string substring, string? contextID, Action? onDeleted) =>
        Runnable.Run(WaitForDeleteMatchingObjects(substring, contextID, onDeleted), nameof(WaitForDeleteMatchingObjects));

    /// <summary>Makes this profile the owner of the objects on the device.</summary>
    /// <param name="overwriteExisting">Whether to do so even if they belong to another profile.</param>
    public void ChangeLocalDataPID(string? pid, bool overwriteExisting)
    {
        if (m_savedObjectList is { } index && !string.IsNullOrEmpty(pid) && (overwriteExisting || index.PID is null))
            ReplaceStore(pid, ReadAll());
    }

    public void OnSaveObjectLocalFailed(object? value, string reason, Exception? fault) => ReportFailure("LOCAL", value, reason, fault);

    private static void DeleteFile(string title)
    {
        if (JsonCache.IsSafeID(title))
            SafeFile.Delete(PersistSerializer.GetFullPath(title));
    }

    private void ReportFailure(string side, object? value, string reason, Exception? fault)
    {
        var inner = value switch
        {
            PersistObjectWrap wrap => wrap.Object,
            SerializerBridge.TypeTaggedObject tagged => tagged.Obj,
            _ => value,
        };
        LoginAnalytics.LogEvent("SAVEOBJECTFAILED", side, inner?.GetType().Name ?? "none", reason);
        if (fault is IOException)
            OnDiskFull?.Invoke();
    }

    private PersistObjectWrap? Read(string fullID) =>
        JsonCache.IsSafeID(fullID) && m_serializer.DeserializeFile<PersistObjectWrap>(fullID) is { Object: not null } wrap ? wrap : null;

    private List<PersistObjectWrap> ReadAll() => [.. m_savedObjectList!.StoredObjectIDs.Select(Read).OfType<PersistObjectWrap>()];

    /// <summary>
    /// Writes the new files first, then the index, and only then deletes the old files, so that there is always one complete store if the
    /// game is killed.
    /// </summary>
    private void ReplaceStore(string pid, List<PersistObjectWrap> wraps)
    {
        var oldIDs = m_savedObjectList!.StoredObjectIDs;
        m_savedObjectList = NewIndex(pid);
        m_objectMap.Clear();
        var isWritten = true;
        foreach (var wrap in wraps.Where(wrap => JsonCache.IsSafeID(GetFullID(wrap))))
        {
            var fullID = GetFullID(wrap);
            isWritten &= SerializeToFile(fullID, wrap);
            m_objectMap[fullID] = wrap;
            m_savedObjectList.Add(fullID);
        }
        if (isWritten)
            SaveObjectList();
        if (!m_savedObjectList.Dirty)
            oldIDs.Except(m_savedObjectList.StoredObjectIDs).ToList().ForEach(DeleteFile);
    }

    private IEnumerator LoadObjectInternal(LoadDone? callback, string? contextID, string? objectID, bool localOnly)
    {
        while (!AttemptStateTransition(State.Loading))
            yield return null;
        callback ??= (_, _, _, _) => { };
        if (m_savedObjectList is null)
        {
            SetDefaultState();
            callback(success: false, alreadyLoaded: false, error: null, []);
        }
        else if (m_enableRemoteStorage && !localOnly)
        {
            yield return LoadObjectWeb(callback, LoadObjectLocal(null, contextID, objectID), contextID, objectID);
        }
        else
        {
            LoadObjectLocal(callback, contextID, objectID);
        }
    }

    private IEnumerator WaitForDeleteMatchingObjects(string substring, string? contextID, Action? onDeleted)
    {
        var objectIDs = m_savedObjectList?.StoredObjectIDs.ConvertAll(fullID => fullID[(fullID.LastIndexOf('-') + 1)..]) ?? [];
        foreach (var objectID in objectIDs.Where(id => id.Contains(substring)))
        {
            var isDeleted = false;
            DeleteObject(objectID, contextID, localOnly: false, () => isDeleted = true);
            while (!isDeleted)
                yield return null;
        }
        onDeleted?.Invoke();
    }
}
