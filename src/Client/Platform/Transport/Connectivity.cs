using static Platform.Networking.WWWManager.Status;

namespace Platform.Networking;

/// <summary>Rates the quality of the connection by the results of recent requests.</summary>
public sealed class Connectivity : Singleton<Connectivity>
{
    /// <summary>The range of quality values for each connection strength.</summary>
    public const int QUALITY_LIMIT = 10;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("CONNECTIVITY");

    /// <summary>The quality of the connection. 0 is best.</summary>
    private int m_quality;

    static Connectivity() => AppStatics.OnReset(() => OnConnectionStrengthChanged = null);

    public static event Action<ConnectionStrength>? OnConnectionStrengthChanged;

    public enum ConnectionStrength { Strong = 0, Weak = QUALITY_LIMIT, None = 2 * QUALITY_LIMIT }

    public PreferredNetwork Network { get; set; }

    public int RawStrength => m_quality;

    public ConnectionStrength Strength => m_quality switch
    {
        < (int)ConnectionStrength.Weak => ConnectionStrength.Strong,
        < (int)ConnectionStrength.None => ConnectionStrength.Weak,
        _ => ConnectionStrength.None,
    };

    /// <summary>Whether the connection worked. Also true for results that the game or the service has decided on.</summary>
    public static bool IsSuccessful(WWWManager.Status status) =>
        status is Success or Invalid or QueueFull or TransactionCanceled or DeviceBanned or OutOfDate;

    public void TrackWWWRequest(WWWManager.Request request)
    {
        if (request.IsDone)
            ChangeQuality(m_quality + (IsSuccessful(request.Status) ? -1 : 1));
    }

    public void ChangeQuality(int quality)
    {
        var before = Strength;
        m_quality = Math.Clamp(quality, 0, 3 * QUALITY_LIMIT);
        if (Strength == before)
            return;
        sm_log.DebugLow($"The connection is now {Strength}");
        OnConnectionStrengthChanged?.Invoke(Strength);
    }

    public void StatusChanged(ReachabilityStatus status)
    {
        var isUsable = status == ReachabilityStatus.WiFi_Full
            || (status == ReachabilityStatus.Mobile_Full && Network != PreferredNetwork.WiFiOnly);
        if (isUsable == (Strength == ConnectionStrength.None))
            ChangeQuality((int)(isUsable ? ConnectionStrength.Weak : ConnectionStrength.None));
    }

    protected override void OnCreateInstance()
    {
        Network = WWWSettings.Get<PreferredNetwork>(WWWSettings.NETWORK);
        Reachability.Check(StatusChanged);
        Reachability.Instance.StatusChanged += StatusChanged;
    }
}
