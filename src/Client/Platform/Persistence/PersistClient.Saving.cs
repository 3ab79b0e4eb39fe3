using MORV.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Platform.Networking.WWWManager.Status;

namespace Platform.Persistence;

// Sends objects to the service.
public sealed partial class PersistClient
{
    private bool m_enableRemoteStorage;

    /// <summary>Whether the service's objects have been loaded. Nothing may be sent before that.</summary>
    private bool m_loadedFromWeb;

    private int m_remoteSaveTimer;
    private bool m_flushTimerRunning;

    /// <summary>Whether the player has logged in on another device since the last initialisation.</summary>
    public bool InvalidTokenState { get; private set; }

    private static string ServerBaseURL => ClientConfig.Instance.GetQuorvaneURL(PERSIST_SERVICE);

    /// <returns>True if remote storage was off before, and is now on.</returns>
    public bool EnableRemoteStorage(bool enabled)
    {
        if (enabled == m_enableRemoteStorage)
            return false;
        m_enableRemoteStorage = enabled;
        StartFlushTimer();
        return enabled;
    }

    public void StartFlushTimer()
    {
        if (!m_enableRemoteStorage || m_flushTimerRunning)
            return;
        m_flushTimerRunning = true;
        Runnable.Run(FlushTimer(), ROUTINE);
    }

    /// <summary>Sends all changed objects in one request.</summary>
    /// <param name="onFlushComplete">Called whether the request succeeds or not.</param>
    public void FlushWeb(Action? onFlushComplete = null)
    {
        if (!m_enableRemoteStorage || m_objectMap.Count == 0)
        {
            onFlushComplete?.Invoke();
            return;
        }
        Runnable.Run(SaveObjectWeb(success =>
        {
            if (!success)
                OnRemoteSaveFailure?.Invoke();
            onFlushComplete?.Invoke();
        }), ROUTINE);
    }

    /// <summary>Sends all objects, even if they haven't changed.</summary>
    public void ForceFlushAll(Action? onFlushComplete = null)
    {
        foreach (var wrap in m_objectMap.Values.Where(wrap => !wrap.IsReadOnly))
            wrap.Dirty = true;
        FlushWeb(onFlushComplete);
    }

    public void OnInvalidToken() => InvalidTokenState = true;

    public void OnSaveObjectWebFailed(object? value, string reason, Exception? fault) => ReportFailure("REMOTE", value, reason, fault);

    private static WWWManager.Request Post(string call, string cid, params (string, string)[] fields) =>
        WWWManager.RequestContentsWithTransaction(ServerBaseURL + call, cid, WebForms.Of([("cid", cid), .. fields]));

    /// <returns>Null if there was no valid response.</returns>
    private static JObject? AnswerOf(WWWManager.Request request) => request.Status == Success ? request.Json : null;

    /// <summary>Returns the fields that identify a context, or one object in it.</summary>
    private (string, string)[] Naming(string? contextID, string? objectID) =>
    [
        ("appId", ClientConfig.Instance.Get(ClientConfig.APP_ID)),
        ("contextId", GetServerContextID(contextID)),
        .. objectID is null ? [] : new[] { ("objectId", objectID) },
    ];

    private IEnumerator FlushTimer()
    {
        while (m_enableRemoteStorage && !m_loadedFromWeb)
            yield return null;
        while (m_enableRemoteStorage && !InvalidTokenState)
        {
            if (m_remoteSaveTimer > 0)
                yield return Wait.RealSeconds(m_remoteSaveTimer);
            yield return Wait.EndOfFrame;
            if (HasDirtyData())
                FlushWeb();
        }
        m_flushTimerRunning = InvalidTokenState;
    }

    private IEnumerator SaveObjectWeb(Action<bool> onSaveComplete)
    {
        if (!m_loadedFromWeb)
        {
            var isUnchanged = false;
            yield return LoadObjectInternal((_, alreadyLoaded, _, _) => isUnchanged = alreadyLoaded, null, null, localOnly: false);
            if (m_loadedFromWeb && !isUnchanged)
            {
                DataMismatchEvent?.Invoke();
                onSaveComplete(false);
                yield break;
            }
        }
        while (!AttemptStateTransition(State.Saving))
            yield return null;

        var success = m_loadedFromWeb && !InvalidTokenState;
        if (success && TakeDirtyObjects() is { Count: > 0 } sent)
        {
            var data = new JObject { ["objects"] = new JArray(sent.Select(EncodeForWeb)) };
            using var request = Post("bulkSave", LoginIDs.CID, ("data", data.ToString(Formatting.None)));
            yield return request;
            success = TakeSaveAnswer(request, sent);
            if (!success && !InvalidTokenState)
                MarkUnsent(sent);
        }
        SetDefaultState();
        onSaveComplete(success);
    }

    /// <summary>Returns the objects to send. They are marked as clean before they are sent, so that changes made meanwhile aren't lost.</summary>
    private List<PersistObjectWrap> TakeDirtyObjects()
    {
        var dirty = m_objectMap.Values.Where(wrap => wrap.Dirty).ToList();
        foreach (var wrap in dirty)
        {
            wrap.Dirty = false;
            if (wrap.Object is null)
                sm_log.Error($"SaveObjectWeb: broken objectWrap! {wrap}");
        }
        return dirty.FindAll(wrap => wrap is { LocalOnly: false, IsReadOnly: false, Object: not null });
    }

    private JObject EncodeForWeb(PersistObjectWrap wrap) => new()
    {
        ["contextId"] = GetServerContextID(wrap.ContextID),
        ["objectId"] = wrap.ObjectID,
        ["dataType"] = "JSON",
        ["data"] = m_serializer.SerializeToJObject(new SerializerBridge.TypeTaggedObject(wrap.Object), OnSaveObjectWebFailed),
        ["version"] = wrap.Version,
        ["type"] = wrap.Object!.GetType().FullName,
    };

    private bool TakeSaveAnswer(WWWManager.Request request, List<PersistObjectWrap> sent)
    {
        if (request.Status is NoConnection or UnableToRetrieveToken or InvalidToken or TransactionCanceled or OutOfDate or BadRequest
            or NotFound or TimedOut)
            return false;
        if (request.Status != Success)
            return ReportSave($"SaveObjectWeb() failed, status: {request.Status}");
        if (request.Json is not { } answer)
            return ReportSave($"SaveObjectWeb() failed to parse response: '{Redaction.OfBody(request.Error + request.Text)}'");
        if (answer.Status() != RestStatus.OK)
            return false;
        if (answer["result"] is not JArray { Count: > 0 } results)
            return ReportSave($"SaveObjectWeb() succeeded with no results, expected {sent.Count}");

        foreach (var result in results.OfType<JObject>())
            TakeSaveResult(result, sent);
        return true;
    }

    private void TakeSaveResult(JObject result, List<PersistObjectWrap> sent)
    {
        var (pid, contextID, _) = SplitServerContextID(result.Text("contextId"));
        var fullID = GetFullID(contextID, result.Text("objectId"));
        if (m_objectMap.TryGetValue(fullID, out var wrap))
        {
            wrap.UpdateTimeString = result.Text("updateTime");
            m_savedObjectList?.RemoveOfflineUpdateTime(fullID);
            SaveObjectLocal(wrap);
            return;
        }
        if (m_savedObjectList is not { } index)
            return;

        var start = $"Server returned the object ID {fullID} which";
        ReportSave(
            pid != index.PID ? $"PID mismatch: Server returned the object ID {pid} which does not match the local profile {index.PID}"
            : index.StoredObjectIDs.Contains(fullID) ? $"{start} is not in the local object map but is contained in the StoredObjectIDs"
            : sent.Exists(one => GetFullID(one) == fullID) ? $"{start} was requested to save but is no longer in the local object map"
            : $"{start} is not in the local object map");
    }

    /// <returns>Always false.</returns>
    private bool ReportSave(string reason)
    {
        sm_log.Error(reason);
        OnSaveObjectWebFailed(null, reason, null);
        return false;
    }

    private void MarkUnsent(List<PersistObjectWrap> sent)
    {
        var now = Clock.UtcNow;
        foreach (var wrap in sent)
        {
            wrap.Dirty = true;
            m_savedObjectList?.SetOfflineUpdateTime(GetFullID(wrap), now);
        }
        SaveObjectList();
    }

    private IEnumerator DeleteObjectWeb(string objectID, string? contextID, Action? onDeleted)
    {
        using var request = Post("delete", LoginIDs.CID, Naming(contextID, objectID));
        yield return request;
        onDeleted?.Invoke();
    }
}
