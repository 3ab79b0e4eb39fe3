using Platform.Store;

namespace Platform.Marketing;

/// <summary>Takes the events for the attribution partner, and tells it from time to time that the game is still played.</summary>
public sealed class InstallAttributionManager : MonoSingleton<InstallAttributionManager>, IInstallAttributionManager
{
    private const string EVENT_PREFIX = "af_";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(MarketingDispatcher.SUBSYSTEM);

    /// <summary>In seconds; 0: it isn't told.</summary>
    private readonly float m_playTimerInterval = 300;

    public float PlayTimerInterval => m_playTimerInterval;

    public bool ServiceExists => Service is not null;

    public string ID => Service?.ID ?? "";

    public bool AnonymizeUserData
    {
        get => Service is { AnonymizeUserData: true };
        set => Service?.AnonymizeUserData = value;
    }

    private static InstallAttributionMarketing? Service => MarketingDispatcher.Instance?.GetMarketingService<InstallAttributionMarketing>();

    public AttributionInstallData? GetInstallData() => Service?.LatestInstallData;

    public AttributionLaunchData? GetLaunchData() => Service?.LatestLaunchData;

    /// <inheritdoc cref="InstallAttributionMarketing.GenerateTrackingLink"/>
    public void GenerateTrackingLink(string campaign, string channel, string deepLink, string custom1, string custom2, string custom3,
        string custom4, string custom5) =>
        Service?.GenerateTrackingLink(campaign, channel, deepLink, custom1, custom2, custom3, custom4, custom5);

    public bool HasConfiguredEvent(string eventName) => ServiceExists && eventName.StartsWith(EVENT_PREFIX, StringComparison.Ordinal);

    /// <param name="args">Pairs of texts, or one map of texts.</param>
    /// <exception cref="ArgumentException">They are anything else.</exception>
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
            _ => throw new ArgumentException("They must be either pairs of texts, or one map of texts", nameof(args)),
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

    /// <summary>Each login begins a further one.</summary>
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
