using MORV.Client;

namespace Platform.Marketing;

/// <summary>Connects the marketing manager to the ad network.</summary>
public sealed class VideoAdsManager : MonoSingleton<VideoAdsManager>, IVideoAdsManager
{
    [FromLayout] private readonly LocalizationText m_messageNoVideosToView = new("MARKETING_NO_VIDEOS");

    /// <summary>How many times an advertisement could have been shown between two screens since the last one.</summary>
    private int m_transitionCounter;

    public Action<bool>? NotifyAdNotShown { get; set; }

    public LocalizationText MessageNoVideosToView => m_messageNoVideosToView;

    public bool ServiceExists => Service is not null;

    public string ID => Service?.ID ?? "";

    private static VideoAds? Service => MarketingDispatcher.Instance?.GetMarketingService<VideoAds>();

    public bool HasConfiguredEvent(string eventName) => Service?.ZoneExists(eventName) == true;

    public void Connect() => Service?.Connect(LoginIDs.CID);

    public void DisplayClientRewardedVideoAd(string eventName, bool reportWhenAdUnavailable)
    {
        if (Service is not { } service || service.ShowRewardedVideoAd(eventName))
            return;
        if (reportWhenAdUnavailable)
            MessageBox.OK(m_messageNoVideosToView);
        NotifyAdNotShown?.Invoke(false);
    }

    public void DisplayOfferWall(string eventName, bool reportWhenAdUnavailable) =>
        throw new NotSupportedException("The ad network has no offer walls.");

    public void DisplayVideoAd(string eventName, bool reportWhenAdUnavailable) =>
        throw new NotSupportedException("The ad network has no videos for which it grants the reward itself.");

    /// <summary>Shows an advertisement between two screens, but only every few times, and only to players who have never paid.</summary>
    /// <param name="args">Ignored.</param>
    public bool PostEvent(string eventName, params object[] args)
    {
        if (Service is not { } service || MonetizationData.GetFromCID(LoginIDs.CID) is not { ShowAds: true, AdInterval: > 0 and var interval }
            || ++m_transitionCounter < interval)
            return false;
        m_transitionCounter = 0;
        return service.PostEvent(eventName);
    }

    public void RegisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished, Action<bool> onAdNotShown)
    {
        if (Service is not { } service)
            return;
        service.OnAdViewStarted += onAdViewStarted;
        service.OnAdViewFinished += onAdViewFinished;
        NotifyAdNotShown = onAdNotShown;
    }

    public void UnregisterViewEvents(Action<string> onAdViewStarted, Action<string> onAdViewFinished)
    {
        if (Service is not { } service)
            return;
        service.OnAdViewStarted -= onAdViewStarted;
        service.OnAdViewFinished -= onAdViewFinished;
    }
}
