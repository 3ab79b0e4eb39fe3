using Platform.Marketing;

namespace MORV.Client;

/// <summary>For developers: an ad network whose advertisements are all the same screen with a countdown.</summary>
public sealed class VideoAdsStandIn : IVideoAdsSDK
{
    private const string REWARD = "ZL-MORV2-VIDEO-AD-REWARD";

    private int m_loadedAds;

    public event Action<IReadOnlyList<string>?>? ConfigurationCompleted;

    public event Action<Ad>? AdLoaded;

    public event Action<string>? AdLoadFailed;

    public event Action<Ad>? AdOpened;

    public event Action<Ad>? AdClicked;

    public event Action<Ad>? AdClosed;

    /// <summary>Never raised, because these advertisements don't expire.</summary>
    public event Action<Ad>? AdExpiring { add { } remove { } }

    public event Action<AdReward>? RewardGranted;

    public void Configure(string appID, AdOptions options, IReadOnlyCollection<string> zoneIDs) => ConfigurationCompleted?.Invoke([.. zoneIDs]);

    public void RequestAd(string zoneID) => AdLoaded?.Invoke(new(zoneID, $"{++m_loadedAds}"));

    public void ShowAd(Ad ad)
    {
        if (AdvertUI.OpenUI(() => AdClicked?.Invoke(ad), () => End(ad)) is null)
            AdLoadFailed?.Invoke(ad.ZoneID);
        else
            AdOpened?.Invoke(ad);
    }

    /// <summary>Does nothing, because the next advertisement uses the same screen.</summary>
    public void DestroyAd(Ad ad)
    {
    }

    private void End(Ad ad)
    {
        RewardGranted?.Invoke(new(ad.ZoneID, Success: true, REWARD, 1));
        AdClosed?.Invoke(ad);
    }
}
