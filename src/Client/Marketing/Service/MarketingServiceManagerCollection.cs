using MORV.Client;

namespace Platform.Marketing;

/// <summary>The managers of the services that existed on this device when the marketing was set up.</summary>
public sealed class MarketingServiceManagerCollection : IEnumerable<IMarketingServiceManager>
{
    private readonly List<IMarketingServiceManager> m_managers =
        [.. CoreManagers.Enumerate<IMarketingServiceManager>().Where(manager => manager.ServiceExists)];

    /// <returns>The first manager that handles the event, or null if there is none.</returns>
    public IMarketingServiceManager? FindServiceForEvent(string eventName) => m_managers.Find(manager => manager.HasConfiguredEvent(eventName));

    public void RegisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished, Action<bool> onAdNotShown)
    {
        foreach (var network in m_managers.OfType<IAdNetworkManager>())
            network.RegisterViewEvents(onAdViewStarted, onAdViewFinished, onAdNotShown);
    }

    public void UnregisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished)
    {
        foreach (var network in m_managers.OfType<IAdNetworkManager>())
            network.UnregisterViewEvents(onAdViewStarted, onAdViewFinished);
    }

    public void Connect()
    {
        foreach (var network in m_managers.OfType<IAdNetworkManager>())
            network.Connect();
    }

    public void Register()
    {
        foreach (var partner in m_managers.OfType<IAttributionPartnerManager>())
            partner.Register();
    }

    public void PostAdViewEvent(string partnerID)
    {
        foreach (var partner in m_managers.OfType<IAttributionPartnerManager>())
            partner.PostAdViewEvent(partnerID);
    }

    public void PostPurchaseEvent(Store.Purchasing.Response response)
    {
        foreach (var partner in m_managers.OfType<IAttributionPartnerManager>())
            partner.PostPurchaseEvent(response);
    }

    public IEnumerator<IMarketingServiceManager> GetEnumerator() => m_managers.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
