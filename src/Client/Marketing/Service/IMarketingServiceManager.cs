using MORV.Client;

namespace Platform.Marketing;

/// <summary>Manages one <see cref="IMarketingService"/>, and passes on the events that are meant for it.</summary>
public interface IMarketingServiceManager
{
    /// <summary>Whether this device has such a service.</summary>
    bool ServiceExists { get; }

    /// <summary>The id of the service. Empty if there is none.</summary>
    [PublicAPI] string ID { get; }

    bool HasConfiguredEvent(string eventName);

    /// <returns>False if the event had no effect.</returns>
    bool PostEvent(string eventName, params object[] args);
}

public interface IAdNetworkManager : IMarketingServiceManager
{
    void Connect();

    /// <summary>Shows a video that the player has asked for, and that the game rewards.</summary>
    /// <param name="reportWhenAdUnavailable">Whether to show a message box if no video is available.</param>
    void DisplayClientRewardedVideoAd(string eventName, bool reportWhenAdUnavailable);

    void DisplayOfferWall(string eventName, bool reportWhenAdUnavailable);

    void DisplayVideoAd(string eventName, bool reportWhenAdUnavailable);

    /// <param name="onAdViewStarted">Receives the network's id, as does <paramref name="onAdViewFinished"/>.</param>
    /// <param name="onAdNotShown">Called if a rewarded video was requested but isn't available. Always receives false.</param>
    void RegisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished, Action<bool> onAdNotShown);

    void UnregisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished);
}

public interface IAttributionPartnerManager : IMarketingServiceManager
{
    /// <returns>False if there is no partner. The same applies to <see cref="PostPurchaseEvent"/>.</returns>
    bool PostAdViewEvent(string partnerID);

    bool PostPurchaseEvent(Store.Purchasing.Response response);

    /// <summary>Called when another account has logged in.</summary>
    void Register();
}

/// <summary>The manager for advertisements.</summary>
public interface IVideoAdsManager : IAdNetworkManager, ICoreManager;

/// <summary>The manager for install attribution.</summary>
public interface IInstallAttributionManager : IAttributionPartnerManager, ICoreManager;
