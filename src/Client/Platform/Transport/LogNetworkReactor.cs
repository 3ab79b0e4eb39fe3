using System.Collections.Concurrent;
using System.Globalization;
using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>Sends critical log entries to the logger service, one per frame. The service can temporarily request more.</summary>
public sealed class LogNetworkReactor : log.Reactor
{
    public const string NAME = "LogNetwork";
    public const string PREFIX = "PersistedLogLevel";

    private readonly ConcurrentQueue<LogRecord> m_queue = [];
    private readonly List<PersistedLogLevel> m_persistedLogLevels;
    private readonly App m_app = App.Current;
    private readonly string m_serverAddress, m_appID, m_appVersion;
    private volatile bool m_started;

    static LogNetworkReactor() => AppStatics.OnReset(() => Logger.FindReactor(NAME)?.Uninstall());

    /// <param name="serverAddress">The address of the logger service, which ends with "/".</param>
    public LogNetworkReactor(string serverAddress, string appID, string? appVersion, string name, LogLevel defaultTriggerLevel)
        : base(name, defaultTriggerLevel)
    {
        m_serverAddress = serverAddress;
        m_appID = appID;
        m_appVersion = appVersion ?? "";
        m_persistedLogLevels = JsonCache<List<PersistedLogLevel>>.LoadFromStorage(PREFIX, LoginIDs.CID) ?? [];
        var dropped = m_persistedLogLevels.RemoveAll(entry => entry is null || !ApplyPersistedLogLevel(entry, add: false));
        if (dropped > 0)
            Save();
    }

    /// <summary>Installs a new reactor for the player who has just logged in, replacing the previous one.</summary>
    public static void Install()
    {
        Logger.FindReactor(NAME)?.Uninstall();
        var config = ClientConfig.Instance;
        Logger.InstallReactor(new LogNetworkReactor(config.GetQuorvaneURL(LOGGER_SERVICE), config.Get(ClientConfig.APP_ID),
            config.Get(ClientConfig.APP_VERSION), NAME, LogLevel.Critical));
    }

    public override void Write(LogRecord record)
    {
        m_queue.Enqueue(new(record.Subsystem, record.Severity, record.Line));
        // Entries may come from any thread, but routines can only be started on the main thread.
        if (!m_started)
            m_app.Post(StartProcessingQueue);
    }

    public bool AddPersistedLogLevel(JObject entry)
    {
        var level = entry.ContainsKey("LogLevel") ? entry.Text("LogLevel") : nameof(LogLevel.Status);
        return ApplyPersistedLogLevel(new(entry.Text("ExpireTime"), level, entry.Text("SubSystem")), add: true);
    }

    /// <param name="add">Whether to store the level for later starts.</param>
    /// <returns>False if the entry has expired or its level is invalid. It then has no effect.</returns>
    public bool ApplyPersistedLogLevel(PersistedLogLevel entry, bool add)
    {
        const DateTimeStyles styles = DateTimeStyles.AllowWhiteSpaces;
        if (!Enum.TryParse<LogLevel>(entry.LogLevel, out var level))
            return false;
        if (DateTime.TryParseExact(entry.ExpireTime, "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture, styles, out var end)
            && Clock.UtcNow > end)
            return false;

        if (string.IsNullOrEmpty(entry.SubSystem))
            DefaultTriggerLevel = level;
        else
            AddFilter(entry.SubSystem, level);
        if (add)
        {
            m_persistedLogLevels.Add(entry);
            Save();
        }
        return true;
    }

    protected override bool OnActivate()
    {
        var canSend = Reachability.CurrentStatus != ReachabilityStatus.No_Connection
            && m_serverAddress.Length > 0 && m_appID.Length > 0 && !string.IsNullOrEmpty(LoginIDs.CID);
        if (canSend)
            StartProcessingQueue();
        return canSend;
    }

    protected override bool OnDeactivate()
    {
        // These entries belong to an app that is shutting down, and must not be sent by the next one.
        if (m_app.IsQuitting)
            return true;
        while (m_queue.TryDequeue(out var record))
            ProcessRecord(record);
        return true;
    }

    private void StartProcessingQueue() => m_started = m_started || this.StartRoutine(ProcessQueue()) is not null;

    private IEnumerator ProcessQueue()
    {
        while (true)
        {
            yield return null;
            if (m_queue.TryDequeue(out var record))
                ProcessRecord(record);
        }
    }

    private void ProcessRecord(LogRecord record)
    {
        var cid = LoginIDs.CID;
        var message = $"[{record.LogLevelToString()}] [{m_appID} {m_appVersion}] "
            + $"[{record.TimeStampToString(utc: true)}] [{cid}] [{record.Subsystem}] {record.Message.Replace('\n', ' ')}";
        var form = WebForms.Of(("cid", cid), ("appId", m_appID), ("message", message));
        WWWManager.RequestContentsWithTransaction(m_serverAddress + "logOpsEvent", cid, form);
    }

    private void Save() => JsonCache<List<PersistedLogLevel>>.SaveToStorage(m_persistedLogLevels, PREFIX, LoginIDs.CID);

    /// <param name="ExpireTime">In UTC, such as "2030-01-31 18:00". With any other text the entry never expires.</param>
    /// <param name="SubSystem">If empty, the level applies to all subsystems that have no level of their own.</param>
    public sealed record PersistedLogLevel(string ExpireTime = "", string LogLevel = "Critical", string SubSystem = "");
}
