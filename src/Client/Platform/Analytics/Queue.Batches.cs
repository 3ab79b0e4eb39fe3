namespace Platform.Reporting;

// Numbers the events, and combines them into batches.
internal sealed partial class Queue
{
    public const string PREFIX = "AnalyticsSequence_";

    /// <summary>The players whose event numbers have changed since they were last saved.</summary>
    private readonly HashSet<string> m_numberedFor = [];

    public Event CreateEvent(string type, IReadOnlyList<EventFormats.FieldDef> fields, object[] values)
    {
        if (!LoginIDs.HasValidCID || !BackupFile.HasFolder)
            return Event.Create(type, 0, fields, values);
        m_numberedFor.Add(LoginIDs.CID);
        return Event.Create(type, SequenceData.GetNextSequenceID(LoginIDs.CID), fields, values);
    }

    /// <summary>Creates an event that marks where stored events begin or end among the new ones.</summary>
    public Event CreateOfflineTransitionEvent(bool eventsNowLive) =>
        CreateEvent(OFFLINE_EVENT, m_formats[OFFLINE_EVENT]?.Fields ?? [], [eventsNowLive]);

    /// <summary>Takes the oldest events out of the queue.</summary>
    public Batch GetBatch()
    {
        var taken = m_active.GetRange(0, Math.Min(m_active.Count, BATCH_SIZE));
        m_active.RemoveRange(0, taken.Count);

        List<Event> sent = [];
        Event? kept = null;
        foreach (var next in taken)
        {
            var before = kept;
            kept = next.Source == Event.EventSource.BackupFile ? next : null;

            // The mark gets the time and the number of the stored event next to it.
            if (kept is null != before is null && (kept ?? before) is { } edge)
                sent.Add(CreateOfflineTransitionEvent(kept is null) with { TimeStamp = edge.TimeStamp, SequenceId = edge.SequenceId });
            sent.Add(next);
        }
        if (kept is not null)
            sent.Add(CreateOfflineTransitionEvent(eventsNowLive: true) with { TimeStamp = kept.TimeStamp });

        SaveSequences();
        return new(sent, taken);
    }

    /// <summary>
    /// Saves the event numbers. PERF: this is done once for each batch, before it leaves the queue, because writing the file takes
    /// milliseconds. If events get lost before that, their numbers can be reused.
    /// </summary>
    private void SaveSequences()
    {
        foreach (var cid in m_numberedFor)
            SequenceData.Save(cid);
        m_numberedFor.Clear();
    }

    /// <param name="m_submissionBatch">The events as they are sent, including the marks.</param>
    /// <param name="m_originalBatch">The events as they were taken from the queue.</param>
    internal sealed record Batch(List<Event> m_submissionBatch, List<Event> m_originalBatch);

    /// <summary>The number of a player's next event.</summary>
    internal sealed class SequenceData
    {
        public int m_sequence = 1;

        public static int GetNextSequenceID(string cid)
        {
            if (JsonCache<SequenceData>.GetFromCID(PREFIX, cid) is not { } known)
            {
                known = new();
                JsonCache<SequenceData>.SaveToStorage(known, PREFIX, cid);
            }
            return known.m_sequence++;
        }

        /// <summary>Saves the number, unless the account's file was deleted meanwhile: it must not be created again.</summary>
        public static void Save(string cid)
        {
            if (File.Exists(JsonCache.FileFromCID(PREFIX, cid)) && JsonCache<SequenceData>.GetFromCID(PREFIX, cid) is { } known)
                JsonCache<SequenceData>.SaveToStorage(known, PREFIX, cid);
        }
    }
}
