using Platform.Privacy;
using static Platform.Marketing.AdTracking;

namespace Platform.Marketing;

/// <summary>
/// Keeps an advertisement loaded for each zone, shows it, and reports how it went. A device without an ad network doesn't have this
/// service.
/// </summary>
public sealed class VideoAds : IAdNetwork
{
    private const float RETRY_DELAY = 30;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(VideoAds));

    private readonly Dictionary<string, VideoAdsZoneInfo> m_zones = [];
    private IVideoAdsSDK m_sdk = null!;

    /// <summary>The advertisement that is being shown.</summary>
    private Ad? m_currentAd;

    static VideoAds() => AppStatics.OnReset(() => SDK = null);

    /// <summary>Raised with the network's id, as is <see cref="OnAdViewFinished"/>.</summary>
    public event Action<string>? OnAdViewStarted;

    public event Action<string>? OnAdViewFinished;

    /// <summary>Null if there is no ad network on this device.</summary>
    public static IVideoAdsSDK? SDK { get; set; }

    public MarketingDispatcher.RewardHandler? GrantReward { get; set; }

    public VideoAdsSettings? Settings { get; private set; }

    public bool IsConnected { get; private set; }

    /// <summary>The user for whom the network is connected.</summary>
    public string UserID { get; private set; } = "";

    public string ID => "VIDEOADS";

    public bool InterstitialAdsEnabled => Settings is { UseInterstitials: true };

    public bool RewardedVideoAdsEnabled => Settings is { UseRewardedVideos: true };

    public bool IsAdShowing => m_currentAd is not null;

    public IReadOnlyCollection<string> ZoneIDs => m_zones.Keys;

    public bool Initialize()
    {
        m_zones.Clear();
        UserID = "";
        IsConnected = false;
        if (SDK is null || (Settings = VideoAdsSettings.Load()) is null)
            return false;
        m_sdk = SDK;
        foreach (var zoneID in Settings.ZoneIDsInterstitial)
            m_zones[zoneID] = new(AdType.INTERSTITIAL_AD);
        foreach (var zoneID in Settings.ZoneIDsRewardedVideo)
            m_zones[zoneID] = new(AdType.CLIENT_REWARDED_VIDEO_AD);
        return true;
    }

    public void OnCreated()
    {
        m_sdk.ConfigurationCompleted += OnConfigurationCompleted;
        m_sdk.AdLoaded += OnRequestAdSuccess;
        m_sdk.AdLoadFailed += OnRequestAdFailure;
        m_sdk.AdOpened += OnAdOpened;
        m_sdk.AdClicked += OnAdClicked;
        m_sdk.AdClosed += OnAdClosed;
        m_sdk.AdExpiring += OnAdExpiring;
        m_sdk.RewardGranted += OnRewardGranted;
    }

    public void OnDestroyed()
    {
        UserID = "";
        IsConnected = false;
        m_sdk.ConfigurationCompleted -= OnConfigurationCompleted;
        m_sdk.AdLoaded -= OnRequestAdSuccess;
        m_sdk.AdLoadFailed -= OnRequestAdFailure;
        m_sdk.AdOpened -= OnAdOpened;
        m_sdk.AdClicked -= OnAdClicked;
        m_sdk.AdClosed -= OnAdClosed;
        m_sdk.AdExpiring -= OnAdExpiring;
        m_sdk.RewardGranted -= OnRewardGranted;
    }

    public void Connect(string userID)
    {
        IsConnected = false;
        if (Settings is null || userID == "")
            return;
        UserID = userID;
        if (Settings.AppID == "")
            return;
        var privacy = PrivacySettingsManager.Instance;
        var options = new AdOptions(userID,
            privacy.GDPR is not { } gdpr ? null : gdpr.IABConsentString.Length > 0 ? gdpr.IABConsentString : Consent(gdpr),
            privacy.CCPA is { } ccpa ? Consent(ccpa) : null, privacy.COPPA is not null);
        m_sdk.Configure(Settings.AppID, options, ZoneIDs);

        static string Consent(PrivacySettingsWithConsent settings) => settings.ConsentGiven ? "1" : "0";
    }

    public bool ZoneExists(string zoneID) => m_zones.ContainsKey(zoneID);

    /// <summary>Requests a new advertisement, which replaces the loaded one.</summary>
    public void RequestAd(string zoneID)
    {
        if (!m_zones.TryGetValue(zoneID, out var zone)
            || (zone.Format == AdType.CLIENT_REWARDED_VIDEO_AD && !RewardedVideoAdsEnabled)
            || (zone.Format == AdType.INTERSTITIAL_AD && !InterstitialAdsEnabled))
            return;
        if (zone.Ad is { } old)
            m_sdk.DestroyAd(old);
        zone.Ad = null;
        m_sdk.RequestAd(zoneID);
        LogTrackingEvent(Event.AD_REQUESTED, zoneID);
    }

    /// <returns>False if there is nothing to show. The same applies to <see cref="PostEvent"/>.</returns>
    public bool ShowRewardedVideoAd(string zoneID) => RewardedVideoAdsEnabled && Show(zoneID, AdType.CLIENT_REWARDED_VIDEO_AD);

    /// <summary>Shows an advertisement between two screens.</summary>
    /// <param name="args">Ignored.</param>
    public bool PostEvent(string zoneID, params object[] args) => InterstitialAdsEnabled && Show(zoneID, AdType.INTERSTITIAL_AD);

    public void BeginAdView(Ad ad)
    {
        if (IsAdShowing)
            return;
        OnAdViewStarted?.Invoke(ID);
        m_currentAd = ad;
    }

    public void EndAdView()
    {
        if (!IsAdShowing)
            return;
        m_currentAd = null;
        OnAdViewFinished?.Invoke(ID);
    }

    public void LogTrackingEvent(Event step, Ad? ad)
    {
        if (ad is null)
            LogEvent(step, ID);
        else
            LogEvent(FormatOf(ad.ZoneID), ID, step, ad.ZoneID, ad.AdID);
    }

    public void LogTrackingEvent(Event step, string zoneID) => LogEvent(FormatOf(zoneID), ID, step, zoneID, "");

    private AdType FormatOf(string zoneID) => m_zones.GetValueOrDefault(zoneID)?.Format ?? AdType.NONE;

    private bool Show(string zoneID, AdType format)
    {
        if (!IsConnected || IsAdShowing || m_zones.GetValueOrDefault(zoneID) is not { Ad: { } ad } zone || zone.Format != format)
            return false;
        m_sdk.ShowAd(ad);
        return true;
    }

    private void OnConfigurationCompleted(IReadOnlyList<string>? zones)
    {
        IsConnected = zones is { Count: > 0 };
        if (!IsConnected)
        {
            sm_log.Error("Configuring the ad network has failed");
            return;
        }
        foreach (var zoneID in ZoneIDs)
            RequestAd(zoneID);
        LogEvent(Event.ZL_AD_VIEWER_LOADED, ID);
    }

    private void OnRequestAdSuccess(Ad ad)
    {
        if (m_zones.GetValueOrDefault(ad.ZoneID) is { } zone)
            zone.Ad = ad;
        LogTrackingEvent(Event.OFFER_AVAILABLE, ad);
    }

    private void OnRequestAdFailure(string zoneID)
    {
        if (ZoneExists(zoneID))
            Runnable.Run(RetryRequestAd(zoneID), ID);
        LogTrackingEvent(Event.OFFER_UNAVAILABLE, zoneID);
    }

    private IEnumerator RetryRequestAd(string zoneID)
    {
        yield return Wait.RealSeconds(RETRY_DELAY);
        RequestAd(zoneID);
    }

    private void OnAdOpened(Ad ad)
    {
        BeginAdView(ad);
        LogTrackingEvent(Event.AD_DISPLAYED, ad);
    }

    private void OnAdClicked(Ad ad) => LogTrackingEvent(Event.AD_CLICKED, ad);

    private void OnAdClosed(Ad ad)
    {
        EndAdView();
        RequestAd(ad.ZoneID);
        LogTrackingEvent(Event.AD_CLOSED, ad);
    }

    private void OnAdExpiring(Ad ad) => RequestAd(ad.ZoneID);

    private void OnRewardGranted(AdReward reward)
    {
        if (!reward.Success)
            return;
        if (GrantReward is null)
        {
            sm_log.Critical($"Unable to GrantReward({reward.ProductID}, {reward.Quantity}, {ID}) because delegate is null");
            return;
        }
        GrantReward(reward.ProductID, reward.Quantity, ID);
        LogTrackingEvent(Event.PAY_POINT_CONFIRMED, reward.ZoneID);
    }
}
