using MORV.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Accounting;

/// <summary>Writes down every change of a currency, and keeps it on the device until the service has accepted it.</summary>
public sealed class Ledger : MonoSingleton<Ledger>
{
    public const string ENDPOINT = "updateBalanceBatch";
    public const float PULSE_SECONDS = 30;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(Ledger));

    private readonly TaskProcessor m_worker = new();
    private List<LedgerEntry> m_pendingEntries = [];
    private BackgroundTask? m_lastTask;

    /// <summary>The worker's. Null when the file can't be opened: the game is played all the same.</summary>
    private LedgerDatabase? m_registry;

    /// <summary>Rows have come since the last upload, or it left some.</summary>
    private bool m_hasRows;

    /// <summary>Whose rows the last upload took. Whoever logs in next may have some from another time.</summary>
    private string? m_uploadedContactID;

    public bool IsUploading { get; private set; }

    /// <summary>Nothing is on its way to the database or the service.</summary>
    public bool IsIdle => !IsUploading && m_pendingEntries.Count == 0 && m_lastTask?.IsComplete != false;

    /// <summary>The sign of the amount doesn't count.</summary>
    /// <param name="balance">After the change.</param>
    public void Credit(string currencyID, long amount, long balance, PurchaseInfo purchaseInfo) =>
        Record(currencyID, Math.Abs(amount), balance, purchaseInfo);

    /// <inheritdoc cref="Credit"/>
    public void Debit(string currencyID, long amount, long balance, PurchaseInfo purchaseInfo) =>
        Record(currencyID, -Math.Abs(amount), balance, purchaseInfo);

    public void UploadLedger()
    {
        if ((m_hasRows || LoginIDs.CID != m_uploadedContactID) && !IsUploading && Reachability.IsConnected)
            StartRoutine(Upload());
    }

    protected override void OnCreateInstance()
    {
        var folder = OS.GetStableFilesDirectory();
        m_worker.Start();
        Queue(() => m_registry = new LedgerDatabase(folder));
        StartRoutine(Pulse());
    }

    protected override void OnLateUpdate() => HandOver();

    /// <summary>In this order, so that not even the last frame's rows are lost.</summary>
    protected override void OnDestroyed()
    {
        HandOver();
        m_worker.Stop();
        m_registry?.Dispose();
    }

    private void Record(string currencyID, long amount, long balance, PurchaseInfo purchaseInfo)
    {
        m_pendingEntries.Add(new LedgerEntry(LoginIDs.CID, currencyID, amount, balance, purchaseInfo,
            ServerTimeManager.Instance.CachedTimeUTC));
        m_hasRows = true;
    }

    /// <summary>The rows of one frame reach the database together.</summary>
    private void HandOver()
    {
        if (m_pendingEntries.Count == 0)
            return;
        Store(m_pendingEntries);
        m_pendingEntries = [];
    }

    // PERF: a method of its own, or the closure is made in every frame.
    private void Store(List<LedgerEntry> entries) => Queue(() => m_registry?.Store(entries));

    private IEnumerator Pulse()
    {
        while (true)
        {
            yield return Wait.RealSeconds(PULSE_SECONDS);
            UploadLedger();
        }
    }

    private IEnumerator Upload()
    {
        (IsUploading, m_hasRows) = (true, false);
        HandOver();

        string contactID = LoginIDs.CID, data = "";
        m_uploadedContactID = contactID;
        List<LedgerEntry> batch = [];
        var marking = Queue(() =>
        {
            batch = m_registry?.MarkBatch(contactID) ?? [];
            data = $"{{\"transactions\": {new JArray(batch.Select(entry => entry.ToTransaction())).ToString(Formatting.None)}}}";
        });
        yield return Wait.Until(() => marking.IsComplete);

        if (batch.Count > 0)
        {
            var url = ClientConfig.Instance.GetQuorvaneURL(COIN_SERVICE) + ENDPOINT;
            using var request = WWWManager.RequestContentsWithTransaction(url, contactID,
                WebForms.Of(("cid", contactID), ("data", data)));
            yield return request;

            var isAccepted = request.Json?["status"] is JValue { Value: (long)RestStatus.OK };
            if (isAccepted)
            {
                LogRefused(request.Json!);
                Queue(() => m_registry?.Flush(batch));
            }
            m_hasRows |= !isAccepted || batch.Count == LedgerDatabase.LARGEST_BATCH;
        }
        IsUploading = false;
    }

    /// <summary>A row that the service refuses would be refused again: it goes with the others.</summary>
    private static void LogRefused(JObject answer)
    {
        foreach (var result in (answer["result"] as JArray ?? []).OfType<JObject>()
            .Where(result => (int?)result["status"] != RestStatus.OK))
        {
            sm_log.Warning($"A ledger row was refused: {result["statusMessage"]}");
        }
    }

    private BackgroundTask Queue(Action work)
    {
        m_worker.AddTask(m_lastTask = new Job(work));
        return m_lastTask;
    }

    private sealed class Job(Action work) : BackgroundTask
    {
        public override void Process() => work();
    }
}
