using Platform.Accounting;

namespace MORV.Client;

/// <summary>Decides on the device which segments the player is in, using the timed segments and the service's time.</summary>
/// <param name="definitions">Returns the loaded definitions, if any.</param>
/// <param name="saveData">If null, the segments only last until the next load.</param>
public sealed class ClientAuthority(Func<SegmentDefinitions?> definitions, ISegmentSaveData? saveData) : IManagerLogic
{
    public const string EVALUATE_SEGMENT_ANALYTIC = "SEGMENTEVALUATE";
    public const string EXIT_SEGMENT_ANALYTIC = "SEGMENTEXIT";
    public const string LOG_SEGMENT_ANALYTIC = "SEGMENTLOG";
    public const string CHECK_FOR_UPDATES_RUNNABLE = "SM_CheckForUpdates";

    private List<string> m_segments = [];
    private DateTime m_lastServerTime = DateTime.UnixEpoch;
    private SegmentsUpdated? m_updateCallback;

    /// <summary>Raised for analytics, with the kind of event and its parameters in order.</summary>
    public event Action<string, object[]>? OnAnalyticEvent;

    public IReadOnlyList<string> Segments => m_segments;

    public bool IsUpdating { get; private set; }

    private static LogSubSystem Log => SegmentationManager.SubSys;

    public void Initialize()
    {
    }

    public void Reset()
    {
        var hadSegments = m_segments.Count > 0;
        m_segments.Clear();
        Runnable.Cancel(CHECK_FOR_UPDATES_RUNNABLE);
        CompleteUpdate(hadSegments, resetting: true);
    }

    public void AddSegment(string segment, Action<string, bool>? callback)
    {
        var isNew = segment.Length > 0 && !m_segments.Contains(segment);
        if (isNew)
        {
            m_segments.Add(segment);
            if (saveData is null)
                Log.Error($"Segment added locally but not persisted ({segment})");
            saveData?.AddActiveSegment(segment);
            Report(EVALUATE_SEGMENT_ANALYTIC, segment, 1);
        }
        callback?.Invoke(segment, isNew);
    }

    /// <summary>Removes a segment. If the player isn't in it, the callback isn't called.</summary>
    public void RemoveSegment(string segment, Action<string, bool>? callback)
    {
        if (!m_segments.Remove(segment))
            return;
        if (saveData is null)
            Log.Error($"Segment removed locally but not persisted ({segment})");
        saveData?.RemoveActiveSegment(segment);
        Report(EXIT_SEGMENT_ANALYTIC, segment);
        callback?.Invoke(segment, true);
    }

    public void ClearSegments(Action? callback)
    {
        while (m_segments is [.., var last])
            RemoveSegment(last, null);
        callback?.Invoke();
    }

    public void Update(SegmentsUpdated? callback)
    {
        m_updateCallback += callback;
        if (IsUpdating)
            return;
        IsUpdating = true;
        Runnable.Run(UpdateCR(), CHECK_FOR_UPDATES_RUNNABLE);
    }

    private IEnumerator UpdateCR()
    {
        var isAnswered = false;
        LoginClient.Instance.RequestServerTime(time =>
        {
            m_lastServerTime = time?.UTC ?? m_lastServerTime;
            isAnswered = true;
        });
        yield return Wait.Until(() => isAnswered);
        yield return LTVDataRequest.Send();

        var isChanged = TakeSavedSegments();
        var now = TimedSegment.DateTimeToSeconds(m_lastServerTime);
        foreach (var segment in definitions()?.TimedSegments.OfType<TimedSegment>() ?? [])
            isChanged |= Evaluate(segment, now);
        if (isChanged)
            saveData?.Save();
        CompleteUpdate(isChanged, resetting: false);
        LogAllSegments();
    }

    /// <returns>Whether they differ from those that the player was in.</returns>
    private bool TakeSavedSegments()
    {
        if (saveData is null)
        {
            Log.Error("SegmentSaveData is null for update");
            return false;
        }

        List<string> saved = [];
        saveData.GetActiveSegments(saved);
        var isChanged = !SegmentationManager.AreTheSame(saved, m_segments);
        m_segments = saved;
        return isChanged;
    }

    /// <returns>Whether anything was decided, even if it's that the player stays out.</returns>
    private bool Evaluate(TimedSegment segment, double now)
    {
        if (m_segments.Contains(segment.Name))
        {
            if (segment.EndDate <= now)
                RemoveSegment(segment.Name, null);
            return segment.EndDate <= now;
        }
        if (saveData?.IsSegmentEvaluated(segment.Name) == true || !segment.CanBeEnteredAt(now))
            return false;

        if (segment.LetsIn(LoginIDs.PID, isNew: Social.LocalUser is { FirstLogin: true }))
        {
            AddSegment(segment.Name, null);
        }
        else
        {
            saveData?.MarkSegmentEvaluated(segment.Name);
            Report(EVALUATE_SEGMENT_ANALYTIC, segment.Name, 0);
        }
        return true;
    }

    private void CompleteUpdate(bool segmentsChanged, bool resetting)
    {
        var waiting = m_updateCallback;
        m_updateCallback = null;
        IsUpdating = false;
        waiting?.Invoke(segmentsChanged, resetting);
    }

    private void LogAllSegments()
    {
        if (m_segments.Count == 0)
            Report(LOG_SEGMENT_ANALYTIC, "", -1, 0, "");
        var batchID = Guid.NewGuid().ToString();
        foreach (var (index, segment) in m_segments.Index())
            Report(LOG_SEGMENT_ANALYTIC, segment, index, m_segments.Count, batchID);
    }

    private void Report(string kind, params object[] parameters) => OnAnalyticEvent?.Invoke(kind, parameters);
}
