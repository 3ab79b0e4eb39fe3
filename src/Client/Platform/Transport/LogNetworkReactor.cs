using System.Collections.Concurrent;
using System.Globalization;
using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>Sends the gravest lines of the log to the logger service, one a frame. The service may ask for more, for a time.</summary>
public sealed class LogNetworkReactor : log.Reactor
{
    public const string NAME = "LogNetwork";
    public const string PREFIX = "PersistedLogLevel";

    private readonly ConcurrentQueue<LogRecord> m_queue = [];
    private readonly List<PersistedLogLevel> m_persistedLogLevels;
    private readonly App m_app = App.Current;
    private volatile bool m_started;

    static LogNetworkReactor() => AppStatics.OnReset(() => Logger.FindReactor(NAME)?.Uninstall());

    private LogNetworkReactor() : base(NAME, LogLevel.Critical)
    {
        m_persistedLogLevels = JsonCache<List<PersistedLogLevel>>.LoadFromStorage(PREFIX, LoginIDs.CID) ?? [];
        var dropped = m_persistedLogLevels.RemoveAll(entry => entry is null || !ApplyPersistedLogLevel(entry, add: false));
        if (dropped > 0)
            Save();
    }

    /// <summary>For the player who has just logged in, in place of the one before.</summary>
    public static void Install()
    {
        Logger.FindReactor(NAME)?.Uninstall();
        Logger.InstallReactor(new LogNetworkReactor());
    }

    public override void Write(LogRecord record)
    {
        m_queue.Enqueue(record);
        // Lines come from any thread, and routines start only on the main one.
        if (!m_started)
            m_app.Post(StartProcessingQueue);
    }

    public bool AddPersistedLogLevel(JObject wish)
    {
        var level = wish.ContainsKey("LogLevel") ? wish.Text("LogLevel") : nameof(LogLevel.Status);
        return ApplyPersistedLogLevel(new(wish.Text("ExpireTime"), level, wish.Text("SubSystem")), add: true);
    }

    /// <param name="add">Also keeps it for later starts.</param>
    /// <returns>False: it has expired, or its level is none. Nothing changes then.</returns>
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
        var config = ClientConfig.Instance;
        var canSend = Reachability.CurrentStatus != ReachabilityStatus.No_Connection
            && !string.IsNullOrEmpty(config.GetQuorvaneURL("LoggerService"))
            && !string.IsNullOrEmpty(LoginIDs.CID)
            && config.Get(ClientConfig.APP_ID).Length > 0;
        if (canSend)
            StartProcessingQueue();
        return canSend;
    }

    protected override bool OnDeactivate()
    {
        // When the next app begins, the one that these lines belong to is over.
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

    private static void ProcessRecord(LogRecord record)
    {
        var (config, cid) = (ClientConfig.Instance, LoginIDs.CID);
        var appID = config.Get(ClientConfig.APP_ID);
        var message = $"[{record.LogLevelToString()}] [{appID} {config.Get(ClientConfig.APP_VERSION)}] "
            + $"[{record.TimeStampToString(utc: true)}] [{cid}] [{record.Subsystem}] {record.Message.Replace('\n', ' ')}";
        var form = WebForms.Of(("cid", cid), ("appId", appID), ("message", message));
        WWWManager.RequestContentsWithTransaction(config.GetQuorvaneURL(LOGGER_SERVICE) + "logOpsEvent", cid, form);
    }

    private void Save() => JsonCache<List<PersistedLogLevel>>.SaveToStorage(m_persistedLogLevels, PREFIX, LoginIDs.CID);

    /// <param name="ExpireTime">In UTC, as "2030-01-31 18:00"; anything else: never.</param>
    /// <param name="SubSystem">Empty: all that have no level of their own.</param>
    public sealed record PersistedLogLevel(string ExpireTime = "", string LogLevel = "Critical", string SubSystem = "");
}
