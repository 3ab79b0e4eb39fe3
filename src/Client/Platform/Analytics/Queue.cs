namespace Platform.Reporting;

/// <summary>
/// Holds events until they are sent: urgent ones at once, the others once a minute. While the service can't be reached, they are kept in a
/// file, and sent before all others afterwards.
/// </summary>
internal sealed partial class Queue : Component
{
    public const float SUBMIT_INTERVAL = 60;
    public const int BATCH_SIZE = 25;
    public const string OFFLINE_EVENT = "OFFLINETRANSITION";

    private const float POLL_INTERVAL = 0.1f, BUSY_INTERVAL = 0.5f;

    private readonly BackupFile m_backup = new();
    private readonly Lock m_unprocessedEventLock = new();
    private readonly List<UnprocessedEvent> m_unprocessedEvents = [];

    private EventFormats m_formats = new();
    private ServerConnection? m_connection;
    private bool m_quitting, m_submitting, m_stopped = true;

    /// <summary>The events to send, the oldest first.</summary>
    private List<Event> m_active = [];

    /// <summary>The events that were added while a batch is being sent.</summary>
    private List<Event> m_pending = [];

    private Batch? m_underWay;

    public bool HasConnection => m_connection is not null;

    /// <summary>Whether the service was reachable when it was last checked.</summary>
    public bool ConnectionStatus => m_connection is { Active: true };

    public bool HasActivePriorityEvents
    {
        get
        {
            foreach (var waiting in m_active)
            {
                if (IsUrgent(waiting.FormatType))
                    return true;
            }
            return false;
        }
    }

    public void InitFormats(EventFormats formats) => m_formats = formats;

    /// <param name="connection">If null, nothing is sent and all events are kept.</param>
    public void InitConnection(ServerConnection? connection)
    {
        m_connection = connection;
        if (connection is null)
            StartSubmission();
        else
            connection.CheckStatus(StartSubmission);
    }

    public void StartSubmission()
    {
        if (!m_stopped || m_quitting)
            return;
        m_stopped = false;
        StartRoutine(Submit());
    }

    [PublicAPI]
    public void StopSubmission() => m_stopped = true;

    public void AddEvent(string type, params object[] values) => AddEvent(fromBatch: false, type, values);

    /// <param name="fromBatch">Whether more events follow at once, so that even an urgent one isn't sent separately.</param>
    public void AddEvent(bool fromBatch, string type, params object[] values)
    {
        if (m_quitting || !m_formats.VerifyEvent(type, values))
            return;
        var added = CreateEvent(type, m_formats[type]!.Fields, values);
        if (m_submitting)
        {
            m_pending.Add(added);
            return;
        }
        m_active.Add(added);
        if (!fromBatch && IsUrgent(type))
            SubmitImmediate();
    }

    public void AddEventFromAnyThread(string type, params object[] values)
    {
        lock (m_unprocessedEventLock)
            m_unprocessedEvents.Add(new(type, values));
    }

    /// <summary>
    /// Adds the events from other threads. It never waits for the lock: if another thread is holding it, the events are added next time.
    /// </summary>
    public void ProcessThreadedEvents()
    {
        if (!m_unprocessedEventLock.TryEnter())
            return;
        UnprocessedEvent[] taken;
        try
        {
            taken = [.. m_unprocessedEvents];
            m_unprocessedEvents.Clear();
        }
        finally
        {
            m_unprocessedEventLock.Exit();
        }
        // Outside the lock, because an event that fails may log another one, and other threads shouldn't have to wait for a file.
        foreach (var (type, values) in taken)
            AddEvent(fromBatch: true, type, values);
    }

    /// <summary>Starts sending the events. The first batch is sent within this call.</summary>
    public void SubmitImmediate()
    {
        if (m_active.Count == 0 || m_submitting || m_stopped)
            return;
        m_submitting = true;
        StartRoutine(SubmitQueue());
    }

    /// <summary>Moves the events from the backup file to the front of the queue.</summary>
    public void RestoreBackup() => m_active.InsertRange(0, m_backup.Load() ?? []);

    /// <summary>Removes all events that haven't been sent, including those in the backup file.</summary>
    public void Clear()
    {
        lock (m_unprocessedEventLock)
            m_unprocessedEvents.Clear();
        m_active.Clear();
        m_pending.Clear();
        m_numberedFor.Clear();
        m_underWay = null;
        m_backup.Delete();
    }

    /// <summary>Stores all events whose arrival hasn't been confirmed. The service ignores those that it already has.</summary>
    public void Shutdown()
    {
        if (m_quitting)
            return;
        ProcessThreadedEvents();
        m_quitting = m_stopped = true;
        CancelRoutines();
        Keep(m_underWay?.m_originalBatch ?? []);
        Keep(m_active);
        Keep(m_pending);
        m_active = [];
        m_pending = [];
        m_underWay = null;
        m_submitting = false;
    }

    protected override void OnAppQuit() => Shutdown();

    private IEnumerator Submit()
    {
        while (!m_stopped)
        {
            // After a failure the connection must be checked here, because nobody else does so until the network status changes.
            if (m_connection is { Active: false } lost)
                yield return lost.CheckStatus();
            while (m_submitting)
                yield return Wait.RealSeconds(BUSY_INTERVAL);
            if (ConnectionStatus)
                RestoreBackup();
            ProcessThreadedEvents();
            SubmitImmediate();

            var end = Clock.RealNow + SUBMIT_INTERVAL;
            var next = Clock.RealNow;
            while (Clock.RealNow < end)
            {
                yield return null;
                if (Clock.RealNow < next)
                    continue;
                next = Clock.RealNow + POLL_INTERVAL;
                ProcessThreadedEvents();
                if (HasActivePriorityEvents)
                    SubmitImmediate();
            }
        }
    }

    private IEnumerator SubmitQueue()
    {
        while (m_active.Count > 0)
        {
            var batch = m_underWay = GetBatch();
            if (ConnectionStatus)
                yield return m_connection!.CreateRequest(batch.m_submissionBatch, success => LogSubmission(batch.m_submissionBatch, success));
            var isWanted = m_underWay == batch;
            m_underWay = null;
            if (ConnectionStatus)
                continue;
            if (isWanted)
                Keep(batch.m_originalBatch);
            yield return null;
        }

        ProcessThreadedEvents();
        m_active = m_pending;
        m_pending = [];
        m_submitting = false;
        if (HasActivePriorityEvents)
            SubmitImmediate();
    }

    private void Keep(List<Event> events)
    {
        if (events.Count == 0)
            return;
        SaveSequences();
        if (!m_backup.Save(events))
            Analytics.SubSys.Warning($"{events.Count} events are lost: there is no room for them.");
    }

    private bool IsUrgent(string type) => m_formats[type]?.Priority == EventFormats.EventPriority.High;

    private static void LogSubmission(List<Event> events, bool success) =>
        Analytics.SubSys.DebugLow($"{events.Count} events {(success ? "have arrived" : "were refused")}");

    private readonly record struct UnprocessedEvent(string Type, object[] Params);
}
