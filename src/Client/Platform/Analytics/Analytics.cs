using MORV.Client;

namespace Platform.Reporting;

/// <summary>Takes the events that the game tells of itself. They go to the game's own service and nowhere else.</summary>
public sealed class Analytics : Singleton<Analytics>, IAnalyticsService
{
    public const string FIRST_LAUNCH_AFTER_INSTALL = "FIRSTLAUNCHAFTERINSTALL", FIRST_LAUNCH_AFTER_UPDATE = "FIRSTLAUNCHAFTERUPDATE";
    public const string GAMEPLAY_EXCEPTION = "GAMEPLAYEXCEPTION";

    private readonly EventFormats m_formats = new();
    private Queue m_queue = null!;

    public static LogSubSystem SubSys { get; } = LogSubSystem.Create("Analytics");

    internal Queue Queue => m_queue;

    /// <summary>Events are sent from now on, if there is anybody to send them to, and anybody who sends them. Else they are kept.</summary>
    public void Init()
    {
        if (m_queue.HasConnection)
            return;
        var address = ClientConfig.Instance.GetQuorvaneURL(LOGGER_SERVICE);
        var appID = ClientConfig.Instance.Get(ClientConfig.APP_ID);

        // A player who was known before the launch has shown nothing yet that the service would believe.
        var isLoggedIn = LoginIDs.HasValidCID && LoginIDs.SessionHeaders is not null;
        var awaitsConsent = CoreManagers.FindManager<IPrivacyConsent>() is { IsLoaded: false } or { IsUpdateRequired: true };
        m_queue.InitConnection(
            address.Length > 0 && appID.Length > 0 && isLoggedIn && !awaitsConsent ? new ServerConnection(address, appID) : null);
    }

    /// <summary>On the main thread. One whose values don't fit its format is dropped.</summary>
    public void LogEvent(string type, params object[] values) => m_queue.AddEvent(type, values);

    public void LogEventFromAnyThread(string type, params object[] values) => m_queue.AddEventFromAnyThread(type, values);

    /// <summary>If this version of the game has never run here before.</summary>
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

    /// <summary>Takes no events any more, and keeps those that are left for the next start.</summary>
    public void Shutdown() => m_queue.Shutdown();

    /// <summary>On any thread. Only what was thrown counts.</summary>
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
