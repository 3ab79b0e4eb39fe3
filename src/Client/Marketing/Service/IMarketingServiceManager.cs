using MORV.Client;

namespace Platform.Marketing;

/// <summary>Stands before one <see cref="IMarketingService"/>, and takes the events that are meant for it.</summary>
public interface IMarketingServiceManager
{
    /// <summary>False: this device has no such service.</summary>
    bool ServiceExists { get; }

    /// <summary>Names the service; empty without one.</summary>
    string ID { get; }

    bool HasConfiguredEvent(string eventName);

    /// <returns>False: the event has come to nothing.</returns>
    bool PostEvent(string eventName, params object[] args);
}

public interface IAdNetworkManager : IMarketingServiceManager
{
    void Connect();

    /// <summary>A video that the player has asked for, and that the game rewards.</summary>
    /// <param name="reportWhenAdUnavailable">A box says so if there is none.</param>
    void DisplayClientRewardedVideoAd(string eventName, bool reportWhenAdUnavailable);

    void DisplayOfferWall(string eventName, bool reportWhenAdUnavailable);

    void DisplayVideoAd(string eventName, bool reportWhenAdUnavailable);

    /// <param name="onAdViewStarted">Gets the network's id, and so does the next.</param>
    /// <param name="onAdNotShown">A rewarded video was asked for, and there is none. Always gets false.</param>
    void RegisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished, Action<bool> onAdNotShown);

    void UnregisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished);
}

public interface IAttributionPartnerManager : IMarketingServiceManager
{
    /// <returns>False: there is no partner. So for the next.</returns>
    bool PostAdViewEvent(string partnerID);

    bool PostPurchaseEvent(Store.Purchasing.Response response);

    /// <summary>Somebody has logged in.</summary>
    void Register();
}

/// <summary>The manager of the advertisements.</summary>
public interface IVideoAdsManager : IAdNetworkManager, ICoreManager;

/// <summary>The manager of the attribution.</summary>
public interface IInstallAttributionManager : IAttributionPartnerManager, ICoreManager;
