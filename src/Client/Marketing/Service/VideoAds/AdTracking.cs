using Platform.Reporting;

namespace Platform.Marketing;

/// <summary>Logs each step of an advertisement, from the request to the reward.</summary>
public static class AdTracking
{
    public const string FLEX_LOG = "CORE_MOBILE_ADS";

    private static string? sm_sessionID;

    static AdTracking() => AppStatics.OnReset(() => sm_sessionID = null);

    public enum AdType { NONE, CLIENT_REWARDED_VIDEO_AD, INTERSTITIAL_AD, OFFERWALL, VIDEO_AD }

    public enum Event
    {
        ZL_AD_VIEWER_LOADED,
        OFFER_UNAVAILABLE,
        OFFER_AVAILABLE,
        AD_REQUESTED,
        AD_DISPLAYED,
        AD_CLOSED,
        PAY_POINT_TRIGGERED,
        PAY_POINT_CONFIRMED,
        ORDER_CHARGED,
        AD_CLICKED,
        DO_NOT_REWARD = 100,
    }

    /// <summary>The id of this run of the game in the advertising statistics.</summary>
    public static string SessionID => sm_sessionID ??= $"{Guid.NewGuid():N}";

    /// <summary>Logs an event that doesn't belong to a particular advertisement.</summary>
    public static void LogEvent(Event step, string networkID) => LogEvent(AdType.NONE, networkID, step, "", "");

    public static void LogEvent(AdType type, string networkID, Event step, string placementID, string adID) => Analytics.Instance.LogEvent(
        FLEX_LOG, SessionID, type == AdType.NONE ? "" : $"{type}", networkID, $"{step}", placementID, adID);
}
