using MORV.Client;

namespace Platform.Networking;

public enum ReachabilityStatus { No_Connection, WiFi_Limited, WiFi_Full, Mobile_Limited, Mobile_Full }

/// <summary>
/// Checks whether the service can be reached. It runs on this machine, so the connection counts as full while the service's probe file can
/// be read, even without a network. Otherwise it is limited, or missing if the machine has no network either.
/// </summary>
public sealed class Reachability : MonoSingleton<Reachability>
{
    public const float PULSE_SECONDS = 5;

    private const string NCSI_URL_KEY = "NCSIUrl";
    private const char STATUS_DELIMITER = '|';
    private const float REACH_TIMEOUT = 10, REACH_TIMEOUT_LONG = 30;
    private const float MAX_FULL_CHECK_SECONDS = 300;

    private ReachabilityStatus m_currentStatus;
    private bool m_canReachService;
    private string m_operationsMessage = "";

    public event Action<ReachabilityStatus>? StatusChanged;

    /// <summary>Raised with a message for the players, which the probe file may contain after a "|".</summary>
    [PublicAPI] public event Action<string>? OperationsMessage;

    public static ReachabilityStatus CurrentStatus => Instance.m_currentStatus;

    public static bool IsConnected => CurrentStatus is ReachabilityStatus.WiFi_Full or ReachabilityStatus.Mobile_Full;

    /// <summary>The status after a successful probe. Tests change it to simulate a mobile or a limited connection.</summary>
    internal ReachabilityStatus StatusWhenReached { get; set; } = ReachabilityStatus.WiFi_Full;

    /// <returns>The running check, which the caller can wait for. Null if it has already finished.</returns>
    public static Routine? Check(Action<ReachabilityStatus>? callback = null) =>
        Instance.StartRoutine(Instance.DetectServerReachable(callback));

    /// <summary>Probes the service less and less often, until it is lost.</summary>
    public IEnumerator PulseCheckConnection()
    {
        var delay = PULSE_SECONDS;
        var waited = 0f;
        var wasAlwaysOffline = false;
        while (true)
        {
            yield return Wait.RealSeconds(PULSE_SECONDS);
            waited += PULSE_SECONDS;
            var hasSettingChanged = WWWSettings.IsAlwaysOffline != wasAlwaysOffline;
            if (waited < delay && !hasSettingChanged)
                continue;

            wasAlwaysOffline = WWWSettings.IsAlwaysOffline;
            var couldReachService = m_canReachService;
            // Runs as a separate routine, so that an exception in a listener doesn't stop the probes.
            yield return Check();
            if (hasSettingChanged || (couldReachService && !m_canReachService))
                delay = PULSE_SECONDS;
            else if (couldReachService == m_canReachService)
                delay = Math.Min(2 * delay, MAX_FULL_CHECK_SECONDS);
            waited = 0;
        }
    }

    public IEnumerator DetectServerReachable(Action<ReachabilityStatus>? callback)
    {
        while (!ClientConfig.Instance.IsInitialized)
            yield return null;

        var isReached = true;
        if (ClientConfig.Instance.Get(NCSI_URL_KEY) is { Length: > 0 } url && !WWWSettings.IsAlwaysOffline)
        {
            using var probe = Transfer.Get(url + ServiceRoutes.PROBE_FILE);
            yield return probe.SendWithin(IsConnected && Device.HasNetwork ? REACH_TIMEOUT_LONG : REACH_TIMEOUT);
            isReached = probe.Text.StartsWith(ServiceRoutes.PROBE_MARKER, StringComparison.Ordinal);
            if (isReached)
                PassOn(probe.Text.Split(STATUS_DELIMITER).ElementAtOrDefault(1) ?? "");
        }

        m_canReachService = isReached;
        var status = WWWSettings.IsAlwaysOffline ? ReachabilityStatus.No_Connection
            : isReached ? StatusWhenReached
            : Device.HasNetwork ? ReachabilityStatus.WiFi_Limited
            : ReachabilityStatus.No_Connection;
        if (status != m_currentStatus)
        {
            m_currentStatus = status;
            StatusChanged?.Invoke(status);
        }
        callback?.Invoke(status);
    }

    protected override void OnCreateInstance() => StartRoutine(PulseCheckConnection());

    private void PassOn(string message)
    {
        if (message == m_operationsMessage)
            return;
        m_operationsMessage = message;
        OperationsMessage?.Invoke(message);
    }
}
