using MORV.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Accounting;

/// <summary>Records every change of a currency, and keeps the records on the device until the service has accepted them.</summary>
public sealed class Ledger : MonoSingleton<Ledger>
{
    public const string ENDPOINT = "updateBalanceBatch";
    public const float PULSE_SECONDS = 30;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(Ledger));

    private readonly TaskProcessor m_worker = new();
    private List<LedgerEntry> m_pendingEntries = [];
    private BackgroundTask? m_lastTask;

    /// <summary>Only used on the worker thread. Null if the file can't be opened, in which case the game works without it.</summary>
    private LedgerDatabase? m_registry;

    /// <summary>Whether rows have been added since the last upload, or were left over by it.</summary>
    private bool m_hasRows;

    /// <summary>The player whose rows were last uploaded. Another player who logs in may have older rows that are still waiting.</summary>
    private string? m_uploadedContactID;

    /// <summary>Whether the ledger has started, and the game isn't ending.</summary>
    [PublicAPI] public static bool IsLedgerActive => IsUsable;

    /// <summary>The address that receives the rows.</summary>
    public static string LedgerUrl => ClientConfig.Instance.GetQuorvaneURL(COIN_SERVICE) + ENDPOINT;

    public bool IsUploading { get; private set; }

    /// <summary>Whether nothing is on its way to the database or the service.</summary>
    [PublicAPI("for tests")] public bool IsIdle => !IsUploading && m_pendingEntries.Count == 0 && m_lastTask?.IsComplete != false;

    /// <summary>The sign of the amount is ignored.</summary>
    /// <param name="balance">The balance after the change.</param>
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

    /// <summary>Hands over the last frame's rows before the worker stops, so that they aren't lost.</summary>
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

    /// <summary>Sends the rows of one frame to the database together.</summary>
    private void HandOver()
    {
        if (m_pendingEntries.Count == 0)
            return;
        Store(m_pendingEntries);
        m_pendingEntries = [];
    }

    // PERF: this is a separate method, because otherwise the closure would be allocated in every frame.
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
        IsUploading = true;
        m_hasRows = false;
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
            using var request = WWWManager.RequestContentsWithTransaction(LedgerUrl, contactID,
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

    /// <summary>Logs the rows that the service refused. They are deleted with the others, because they would only be refused again.</summary>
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
