namespace MORV.Client;

/// <summary>
/// Keeps the segments that the service returns. It sends one request at a time, and an update waits for other kinds of requests. Its calls
/// bypass the queue for all others: they aren't repeated, and a failure shows no message and leaves the segments unchanged.
/// </summary>
public class ServiceAuthority : IManagerLogic
{
    public const string RUNNABLE_NAME = "SM_CurrentProcess";
    public const string UPDATE_CALL = "updateSegments";
    public const string ADD_CALL = "csrAddSegment";
    public const string REMOVE_CALL = "csrRemoveSegment";
    public const string CLEAR_CALL = "csrClearSegments";

    private List<string> m_segments = [];
    private SegmentsUpdated? m_updateCallback;

    public IReadOnlyList<string> Segments => m_segments;

    /// <summary>Whether the service has returned the segments since the last reset. Until then, an empty list means nothing.</summary>
    public bool HasAnswer { get; private set; }

    public bool CanStartRequest { get; private set; } = true;

    public bool IsUpdating { get; private set; }

    public bool UpdateQueued { get; private set; }

    private static LogSubSystem Log => SegmentationManager.SubSys;

    public void Initialize()
    {
    }

    public void Reset()
    {
        var hadSegments = m_segments.Count > 0;
        m_segments = [];
        HasAnswer = false;
        UpdateQueued = false;
        CanStartRequest = true;

        // Cancelled, because an answer that is still on its way belongs to the previous player.
        Runnable.Cancel(RUNNABLE_NAME);
        CompleteUpdate(hadSegments, resetting: true);
    }

    public void AddSegment(string segment, Action<string, bool>? callback) =>
        Change(nameof(AddSegment), ADD_CALL, segment, callback, isDone: segments => segments.Contains(segment));

    public void RemoveSegment(string segment, Action<string, bool>? callback) =>
        Change(nameof(RemoveSegment), REMOVE_CALL, segment, callback, isDone: segments => !segments.Contains(segment));

    public void ClearSegments(Action? callback)
    {
        if (!CanStartRequest)
        {
            Log.Warning("ClearSegments did not execute because of an existing request");
            callback?.Invoke();
            return;
        }

        Send(CLEAR_CALL, [], answered =>
        {
            m_segments = answered is null ? m_segments : [];
            callback?.Invoke();
        });
    }

    public void Update(SegmentsUpdated? callback)
    {
        m_updateCallback += callback;
        if (!CanStartRequest)
        {
            UpdateQueued = !IsUpdating;
            return;
        }

        IsUpdating = true;
        UpdateQueued = false;
        Send(UPDATE_CALL, [], answered =>
        {
            var isChanged = answered is not null && !SegmentationManager.AreTheSame(answered, m_segments);
            m_segments = isChanged ? answered! : m_segments;
            CompleteUpdate(isChanged, resetting: false);
        });
    }

    public void StartQueuedUpdate()
    {
        if (UpdateQueued && CanStartRequest)
            Update(null);
    }

    /// <returns>Null if there is no address to send it to.</returns>
    protected virtual ServiceClient.ServiceRequest? StartCGSRequest(string call, Dictionary<string, object?> form) =>
        ServiceClient.Request($"{SEGMENTATION_API}/{call}", form);

    private void Change(string operation, string call, string segment, Action<string, bool>? callback, Predicate<List<string>> isDone)
    {
        if (string.IsNullOrEmpty(segment))
        {
            Log.Error($"{operation} aborted, a_segment cannot be null or empty.");
            callback?.Invoke(segment, false);
        }
        else if (!CanStartRequest)
        {
            Log.Warning($"{operation} {segment} did not execute because of an existing request");
            callback?.Invoke(segment, false);
        }
        else
        {
            Send(call, new() { ["segment"] = segment }, answered =>
            {
                m_segments = answered ?? m_segments;
                callback?.Invoke(segment, answered is not null && isDone(answered));
            });
        }
    }

    /// <param name="onAnswer">Receives all segments that the player is now in, or null if the call failed.</param>
    private void Send(string call, Dictionary<string, object?> form, Action<List<string>?> onAnswer)
    {
        CanStartRequest = false;
        Runnable.Run(SendCR(call, form, onAnswer), RUNNABLE_NAME);
    }

    private IEnumerator SendCR(string call, Dictionary<string, object?> form, Action<List<string>?> onAnswer)
    {
        var request = StartCGSRequest(call, form);
        yield return request;

        var answer = request?.Response?.Get<SegmentResponse>();
        var segments = answer is { Status: SegmentResponse.ResponseStatus.Success } ? answer.ActiveSegments ?? [] : null;
        CanStartRequest = true;
        HasAnswer |= segments is not null;
        onAnswer(segments);
        StartQueuedUpdate();
    }

    private void CompleteUpdate(bool segmentsChanged, bool resetting)
    {
        var waiting = m_updateCallback;
        m_updateCallback = null;
        IsUpdating = false;
        waiting?.Invoke(segmentsChanged, resetting);
    }
}
