using Newtonsoft.Json.Linq;

namespace Platform.Reporting;

/// <summary>What the calls to the service and the shop's screens tell of themselves.</summary>
public static class AnalyticsReporting_Extension
{
    extension(AnalyticsReporting)
    {
        /// <param name="systemName">Who has met the error.</param>
        public static void SubmitErrorMessage(string systemName, int errorCode, string? debugText, string endpointName) => LoginAnalytics.LogEvent(
            AnalyticsReporting.ERROR_MESSAGE, systemName, errorCode, debugText ?? "", endpointName, (int)Reachability.CurrentStatus,
            Connectivity.Instance.RawStrength);

        /// <param name="action">"start" or "end".</param>
        public static void SubmitRequestQueue(string endpoint, string action, int queueLength, int requestID) =>
            LoginAnalytics.LogEvent(AnalyticsReporting.REQUEST_QUEUE, endpoint, action, queueLength, requestID);

        /// <param name="shown">The player has begun to wait, or may go on.</param>
        /// <param name="method">What for.</param>
        public static void SubmitStoreLoad(bool shown, string method) =>
            LoginAnalytics.LogEvent(AnalyticsReporting.STORE_LOAD, shown ? 1 : 0, method);

        public static void SubmitStorePopulated(
            int storeTID, int status, int errorCode, string? statusMessage, int slotCount, int emptyCount, int filledCount, JObject? gameDetails) =>
            LoginAnalytics.LogEvent(
                AnalyticsReporting.STORE_POPULATED, storeTID, status, errorCode, statusMessage ?? "", slotCount, emptyCount, filledCount,
                AnalyticsReporting.Text(gameDetails));
    }
}
