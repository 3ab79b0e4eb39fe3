using Platform.Marketing;

namespace MORV.Client;

/// <summary>For the developer, and for tests: what a desktop doesn't have of advertisements, attribution and stores.</summary>
public static class MarketingStandIns
{
    /// <summary>Before the marketing begins.</summary>
    public static void Install()
    {
        VideoAds.SDK = new VideoAdsStandIn();
        InstallAttributionMarketing.SDK = new AttributionRecorder();
        AppStore.Page = _ => Device.Open(Session.GameSettings.GetInfoForCommunityLink(CommunityLinkType.RateTheGame)?.m_url ?? "");
    }
}
