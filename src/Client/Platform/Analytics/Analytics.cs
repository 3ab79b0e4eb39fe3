using MORV.Client;

namespace Platform.Reporting;

/// <summary>Collects events about how the game is used. They are sent only to the game's own service.</summary>
public sealed class Analytics : Singleton<Analytics>, IAnalyticsService
{
    public const string FIRST_LAUNCH_AFTER_INSTALL = "FIRSTLAUNCHAFTERINSTALL", FIRST_LAUNCH_AFTER_UPDATE = "FIRSTLAUNCHAFTERUPDATE";
    public const string GAMEPLAY_EXCEPTION = "GAMEPLAYEXCEPTION";

    private readonly EventFormats m_formats = new();
    private Queue m_queue = null!;

    public static LogSubSystem SubSys { get; } = LogSubSystem.Create("Analytics");

    internal Queue Queue => m_queue;

    /// <summary>Starts sending events, if the service is configured and a player is logged in. Otherwise the events are kept.</summary>
    public void Init()
    {
        if (m_queue.HasConnection)
            return;
        var address = ClientConfig.Instance.GetQuorvaneURL(LOGGER_SERVICE);
        var appID = ClientConfig.Instance.Get(ClientConfig.APP_ID);

        // A stored contact id isn't enough, because the service accepts events only after a login in this run.
        var isLoggedIn = LoginIDs.HasValidCID && LoginIDs.SessionHeaders is not null;
        var awaitsConsent = CoreManagers.FindManager<IPrivacyConsent>() is { IsLoaded: false } or { IsUpdateRequired: true };
        m_queue.InitConnection(
            address.Length > 0 && appID.Length > 0 && isLoggedIn && !awaitsConsent ? new ServerConnection(address, appID) : null);
    }

    /// <summary>Logs an event. Main thread only. If the values don't fit the event's format, it is dropped.</summary>
    public void LogEvent(string type, params object[] values) => m_queue.AddEvent(type, values);

    public void LogEventFromAnyThread(string type, params object[] values) => m_queue.AddEventFromAnyThread(type, values);

    /// <summary>Logs the first launch of this version of the game on this device.</summary>
    public void LogFirstLaunch()
    {
        var version = ClientConfig.Instance.Get(ClientConfig.APP_VERSION);
        var type = FirstRun.GetLaunchType(version) switch
        {
            FirstRun.FirstRunType.FirstLaunchAfterInstall => FIRST_LAUNCH_AFTER_INSTALL,
            FirstRun.FirstRunType.FirstLaunchAfterUpdate => FIRST_LAUNCH_AFTER_UPDATE,
            _ => null,
        };
        if (type is not null)
            LogEvent(type, version, OS.GetAdvertisingId());
    }

    public void ForgetPlayer() => m_queue.Clear();

    /// <summary>Accepts no more events, and keeps the remaining ones for the next start.</summary>
    [PublicAPI]
    public void Shutdown() => m_queue.Shutdown();

    /// <summary>Reports exceptions that were logged. Can be called on any thread.</summary>
    public void LogCallback(LogEntry entry)
    {
        if (entry.Exception is { } fault)
            LogEventFromAnyThread(GAMEPLAY_EXCEPTION, Redaction.OfAddress(entry.Text), Redaction.OfAddress(fault.StackTrace ?? ""));
    }

    protected override void OnCreateInstance()
    {
        m_formats.LoadAllFormats(EventFormats.GetAllFormatFiles());
        m_queue = new SceneObject("AnalyticsQueue") { KeepAcrossScenes = true }.Add<Queue>();
        m_queue.InitFormats(m_formats);
        App.Current.Logged += LogCallback;
    }
}
