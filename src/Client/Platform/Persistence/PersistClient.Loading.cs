using Newtonsoft.Json.Linq;

namespace Platform.Persistence;

// Loads objects from the service, and decides whether the local or the remote copy is used.
public sealed partial class PersistClient
{
    /// <summary>The profile that has accepted data prepared by support. The next load then uses all of the service's copies.</summary>
    public string? HasPendingData { get; private set; }

    public void AcceptPendingData(string cid, Action? onComplete) =>
        Runnable.Run(ProcessPendingData(cid, accept: true, onComplete), nameof(AcceptPendingData));

    public void RejectPendingData(string cid, Action? onComplete) =>
        Runnable.Run(ProcessPendingData(cid, accept: false, onComplete), nameof(RejectPendingData));

    private static DateTime UpdateTimeOf(PersistObjectWrap wrap) =>
        long.TryParse(wrap.UpdateTimeString, out var milliseconds) && milliseconds is >= 0 and < 200_000_000_000_000
            ? DateTime.UnixEpoch.AddMilliseconds(milliseconds)
            : DateTime.UnixEpoch;

    private WWWManager.Request RequestObjects(string? contextID, string? objectID) =>
        Post("load", LoginIDs.CID, [.. Naming(contextID, objectID), ("addDataToJsonStructure", "true")]);

    private List<PersistObjectWrap> ObjectsOf(JObject? answer) =>
        [.. (answer?["result"] as JArray ?? []).OfType<JObject>().Select(DecodeFromWeb).OfType<PersistObjectWrap>()];

    /// <returns>Null if the object can't be read, or if its name isn't safe for a file.</returns>
    private PersistObjectWrap? DecodeFromWeb(JObject element)
    {
        var contextID = DecodeServerContextID(element.Text("contextId"));
        var objectID = element.Text("objectId");
        return JsonCache.IsSafeID(GetFullID(contextID, objectID)) && element["data"] is JObject data
            && m_serializer.DeserializeJObject<SerializerBridge.TypeTaggedObject>(data)?.Obj is { } value
                ? new(contextID, objectID, (int)element.Number("version"), value, element.Text("updateTime"), localOnly: false)
                : null;
    }

    private IEnumerator LoadObjectWeb(LoadDone callback, bool alreadyLoaded, string? contextID, string? objectID)
    {
        using var request = RequestObjects(contextID, objectID);
        yield return request;
        var answer = AnswerOf(request);
        if (answer?.Status() != RestStatus.OK)
        {
            SetDefaultState();
            callback(success: true, alreadyLoaded, answer?.Text("statusMessage"), [.. m_objectMap.Values]);
            yield break;
        }

        // The device's own objects have no context. They must be loaded first, otherwise a save could replace another device's data with
        // default values.
        m_loadedFromWeb |= objectID is null && contextID is null;

        var remotes = ObjectsOf(answer);
        var drift = TimeSpan.Zero;
        if (remotes.Exists(remote => m_savedObjectList?.GetOfflineUpdateTime(GetFullID(remote)) is not null))
            yield return MeasureDrift(measured => drift = measured);
        foreach (var remote in remotes)
            alreadyLoaded &= !Merge(remote, drift);
        HasPendingData = null;

        // Objects that the service doesn't have are sent with the next flush.
        var objects = m_objectMap.Values.Where(wrap => wrap.ContextID == Escape(contextID) && wrap.ObjectID == (objectID ?? wrap.ObjectID)).ToList();
        foreach (var wrap in objects.ExceptBy(remotes.Select(GetFullID), GetFullID))
            wrap.Dirty |= wrap is { LocalOnly: false, IsReadOnly: false };
        SetDefaultState();
        callback(success: true, alreadyLoaded, error: null, objects);
    }

    /// <param name="onMeasured">
    /// Receives how far the service's clock is ahead of the device's. Not called if the service doesn't tell its time.
    /// </param>
    private static IEnumerator MeasureDrift(Action<TimeSpan> onMeasured)
    {
        var isAnswered = false;
        LoginClientFactory.LoginClient.RequestServerTime(time =>
        {
            isAnswered = true;
            if (time is { } told)
                onMeasured(told.UTC + told.RequestAge - Clock.UtcNow);
        });
        while (!isAnswered)
            yield return null;
    }

    /// <returns>Whether the service's copy is used.</returns>
    private bool Merge(PersistObjectWrap remote, TimeSpan drift)
    {
        var fullID = GetFullID(remote);
        var local = m_objectMap.GetValueOrDefault(fullID);
        var (useLocal, why) = Choose(local, remote, drift);
        sm_log.Status($"LoadObjectWeb: Using {(useLocal ? "local" : "remote")} {remote.ObjectID} {why}");
        if (useLocal)
        {
            local!.Dirty = true;
            return false;
        }
        m_savedObjectList?.RemoveOfflineUpdateTime(fullID);
        SaveObjectLocal(remote);
        return true;
    }

    private (bool UseLocal, string Why) Choose(PersistObjectWrap? local, PersistObjectWrap remote, TimeSpan drift)
    {
        if (HasPendingData == m_pid)
            return (false, "(Accepted pending CS-supplied data)");
        if (local is null)
            return (false, "(local version does not exist)");
        if (local.IsReadOnly || remote.IsReadOnly)
            return (false, "(data is readonly)");
        if (local.Object is PersistDeviceData { DeviceID: { Length: > 0 } device } && device == (remote.Object as PersistDeviceData)?.DeviceID)
            return device == m_deviceID ? (true, $"(same local device used={device})") : (false, $"(same remote device used={device})");

        var offlineTime = m_savedObjectList?.GetOfflineUpdateTime(GetFullID(local));
        var (name, localTime) = offlineTime is { } failed ? ("offlineUpdateTime", failed + drift) : ("localUpdateTime", UpdateTimeOf(local));
        var useLocal = localTime >= UpdateTimeOf(remote);
        return (useLocal, $"over {(useLocal ? "remote" : "local")} ({name}={localTime:O}, remoteUpdateTime={UpdateTimeOf(remote):O})");
    }

    private IEnumerator ProcessPendingData(string cid, bool accept, Action? onComplete)
    {
        var call = accept ? "acceptGameState" : "rejectGameState";
        HasPendingData = null;
        using var request = Post(call, cid);
        yield return request;
        var outcome = AnswerOf(request)?.Status() ?? LoginClient.NO_ANSWER;
        if (accept && outcome == RestStatus.OK)
            HasPendingData = LoginIDs.PID;
        LoginAnalytics.LogEvent("PROCESSEDPENDINGGAMESTATE", call, outcome);
        onComplete?.Invoke();
    }

    /// <summary>
    /// Loads both profiles for comparison. Nothing is written, so that the device keeps the complete old profile if the game is killed.
    /// </summary>
    private IEnumerator DetectConflict(IReadOnlyList<string>? contextIDsToLoad, ConflictResolutionHandler onConflictDetected)
    {
        if (CurrentState != State.Initializing)
            throw new InvalidOperationException($"Attempt to DetectConflict while {CurrentState} in progress");
        CurrentState = State.ConflictDetection;

        var existing = new ConflictData(m_savedObjectList!.PID!);
        var requested = new ConflictData(m_pid);
        yield return LoadObjectsForConflictDetection(remote: false, contextIDsToLoad, existing);
        yield return LoadObjectsForConflictDetection(remote: true, contextIDsToLoad, requested);
        onConflictDetected(existing.PID, existing, requested.PID, requested);
    }

    private IEnumerator LoadObjectsForConflictDetection(bool remote, IReadOnlyList<string>? contextIDsToLoad, ConflictData conflictData)
    {
        var wraps = remote ? [] : ReadAll();
        string?[] contextsToAsk = remote ? [null, .. contextIDsToLoad ?? []] : [];
        foreach (var contextID in contextsToAsk)
        {
            using var request = RequestObjects(contextID, objectID: null);
            yield return request;
            wraps.AddRange(ObjectsOf(AnswerOf(request)));
        }
        foreach (var wrap in wraps)
            conflictData.SetSaveDataObject(wrap.Object, wrap.ObjectID, wrap.ContextID);
    }
}
