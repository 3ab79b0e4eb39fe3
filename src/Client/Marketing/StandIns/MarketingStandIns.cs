using Platform.Marketing;

namespace MORV.Client;

/// <summary>For developers and tests: stand-ins for the ad network, the store and the permission settings that a desktop doesn't have.</summary>
public static class MarketingStandIns
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MarketingStandIns));

    /// <summary>Must be called before the marketing starts.</summary>
    public static void Install()
    {
        VideoAds.SDK = new VideoAdsStandIn();
        InstallAttributionMarketing.SDK = new AttributionRecorder();
        AppStore.Page = _ => Device.Open(Session.GameSettings.GetInfoForCommunityLink(CommunityLinkType.RateTheGame)?.URL ?? "");
        OS.SettingsForApp = () => sm_log.Status("A phone would show its settings now.");
    }
}
