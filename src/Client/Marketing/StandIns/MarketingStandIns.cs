using Platform.Marketing;

namespace MORV.Client;

/// <summary>For the developer, and for tests: what a desktop doesn't have of advertisements, stores and pages for a program's rights.</summary>
public static class MarketingStandIns
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MarketingStandIns));

    /// <summary>Before the marketing begins.</summary>
    public static void Install()
    {
        VideoAds.SDK = new VideoAdsStandIn();
        InstallAttributionMarketing.SDK = new AttributionRecorder();
        AppStore.Page = _ => Device.Open(Session.GameSettings.GetInfoForCommunityLink(CommunityLinkType.RateTheGame)?.m_url ?? "");
        OS.SettingsForApp = () => sm_log.Status("A phone would show its settings now.");
    }
}
