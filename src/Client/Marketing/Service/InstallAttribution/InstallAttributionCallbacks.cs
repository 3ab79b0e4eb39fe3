using MORV.Client;
using Platform.Reporting;

namespace Platform.Marketing;

/// <summary>Receives the callbacks of the attribution partner, and raises them as events.</summary>
public sealed class InstallAttributionCallbacks : Component
{
    public const string INSTALL_ATTRIBUTION_CAMPAIGN_DATA = "INSTALLATTRIBUTIONCAMPAIGNDATA";

    static InstallAttributionCallbacks() =>
        AppStatics.OnReset(() =>
    {
        ReceivedConversionData = null;
        ReceivedLaunchData = null;
        GeneratedTrackingLink = null;
    });

    public static event Action<string>? ReceivedConversionData;

    public static event Action<string>? ReceivedLaunchData;

    [PublicAPI] public static event Action<string>? GeneratedTrackingLink;

    public void OnConversionData(string text)
    {
        ReceivedConversionData?.Invoke(text);
        Analytics.Instance.LogEvent(INSTALL_ATTRIBUTION_CAMPAIGN_DATA, InstallAttributionMarketing.SDK?.AttributionID ?? "", text);
    }

    [PublicAPI]
    public void OnAppOpenAttribution(string text) => ReceivedLaunchData?.Invoke(text);

    public void OnInviteLinkGenerated(string link) => GeneratedTrackingLink?.Invoke(link);

    /// <summary>Opens the store page of another game by the same company.</summary>
    [PublicAPI]
    public void OnStoreLinkGenerated(string link) => HyperlinkController.OpenURL(link);
}
