using Newtonsoft.Json.Linq;

namespace Platform.Reporting;

/// <summary>The analytics events of service requests and of the shop's screens.</summary>
public static class AnalyticsReporting_Extension
{
    extension(AnalyticsReporting)
    {
        /// <param name="systemName">The system in which the error occurred.</param>
        public static void SubmitErrorMessage(string systemName, int errorCode, string? debugText, string endpointName) => LoginAnalytics.LogEvent(
            AnalyticsReporting.ERROR_MESSAGE, systemName, errorCode, debugText ?? "", endpointName, (int)Reachability.CurrentStatus,
            Connectivity.Instance.RawStrength);

        /// <param name="action">"start" or "end".</param>
        public static void SubmitRequestQueue(string endpoint, string action, int queueLength, int requestID) =>
            LoginAnalytics.LogEvent(AnalyticsReporting.REQUEST_QUEUE, endpoint, action, queueLength, requestID);

        /// <param name="shown">True if the player has started to wait, false when the wait is over.</param>
        /// <param name="method">What the player is waiting for.</param>
        public static void SubmitStoreLoad(bool shown, string method) =>
            LoginAnalytics.LogEvent(AnalyticsReporting.STORE_LOAD, shown ? 1 : 0, method);

        public static void SubmitStorePopulated(
            int storeTID, int status, int errorCode, string? statusMessage, int slotCount, int emptyCount, int filledCount, JObject? gameDetails) =>
            LoginAnalytics.LogEvent(
                AnalyticsReporting.STORE_POPULATED, storeTID, status, errorCode, statusMessage ?? "", slotCount, emptyCount, filledCount,
                AnalyticsReporting.Text(gameDetails));
    }
}
