using Platform.Store;

namespace Platform.Marketing;

/// <summary>Passes events on to the attribution partner, and reports regularly that the game is still being played.</summary>
public sealed class InstallAttributionManager : MonoSingleton<InstallAttributionManager>, IInstallAttributionManager
{
    private const string EVENT_PREFIX = "af_";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(MarketingDispatcher.SUBSYSTEM);

    /// <summary>How often to report that the game is still being played, in seconds. 0 turns these reports off.</summary>
    [FromLayout] private readonly float m_playTimerInterval = 300;

    public float PlayTimerInterval => m_playTimerInterval;

    public bool ServiceExists => Service is not null;

    public string ID => Service?.ID ?? "";

    [PublicAPI]
    public bool AnonymizeUserData
    {
        get => Service is { AnonymizeUserData: true };
        set => Service?.AnonymizeUserData = value;
    }

    private static InstallAttributionMarketing? Service => MarketingDispatcher.Instance?.GetMarketingService<InstallAttributionMarketing>();

    [PublicAPI]
    public AttributionInstallData? GetInstallData() => Service?.LatestInstallData;

    [PublicAPI]
    public AttributionLaunchData? GetLaunchData() => Service?.LatestLaunchData;

    /// <inheritdoc cref="InstallAttributionMarketing.GenerateTrackingLink"/>
    [PublicAPI]
    public void GenerateTrackingLink(string campaign, string channel, string deepLink, string custom1, string custom2, string custom3,
        string custom4, string custom5) =>
        Service?.GenerateTrackingLink(campaign, channel, deepLink, custom1, custom2, custom3, custom4, custom5);

    public bool HasConfiguredEvent(string eventName) => ServiceExists && eventName.StartsWith(EVENT_PREFIX, StringComparison.Ordinal);

    /// <param name="args">Either key-value pairs of strings, or one dictionary of strings.</param>
    /// <exception cref="ArgumentException">The arguments are anything else.</exception>
    public bool PostEvent(string eventName, params object[] args)
    {
        if (Service is not { } service)
            return false;
        var values = args switch
        {
            [] => null,
            [IReadOnlyDictionary<string, string> map] => map,
            _ when Array.TrueForAll(args, arg => arg is KeyValuePair<string, string>) =>
                args.Cast<KeyValuePair<string, string>>().ToDictionary(),
            _ => throw new ArgumentException("must be either pairs of strings, or one dictionary of strings", nameof(args)),
        };
        service.PostRichEvent(eventName, values);
        return true;
    }

    public bool PostAdViewEvent(string partnerID)
    {
        Service?.PostAdViewEvent();
        return ServiceExists;
    }

    public bool PostPurchaseEvent(Purchasing.Response response)
    {
        if (response.Item is { } item)
            Service?.PostPurchaseEvent(item.CurrencyType, item.GetCurrentSalePrice(), 1, response.Sku, "Unknown");
        return ServiceExists;
    }

    public void Register()
    {
        try
        {
            if (Service?.Register(LoginIDs.CID) == true)
                StartRoutine(PulsePlayTimer());
        }
        catch (Exception fault)
        {
            sm_log.Error("Failed to register with the attribution service", fault);
        }
    }

    /// <summary>Reports regularly that the game is still being played. Every login to another account starts another of these routines.</summary>
    private IEnumerator PulsePlayTimer()
    {
        while (m_playTimerInterval > 0)
        {
            yield return Wait.RealSeconds(m_playTimerInterval);
            if (!PostEvent(InstallAttributionMarketing.UPDATE))
                yield break;
        }
    }
}
