using MORV.Client;

namespace Platform.Patch;

/// <summary>Reports the boot process and its downloads to the analytics, if there are any.</summary>
public static class PatchAnalytics
{
    internal static string AppVersion => ClientConfig.Instance.Get(ClientConfig.APP_VERSION);

    internal static void LogEvent(string name, params object[] values) =>
        CoreManagers.FindManager<IAnalyticsService>()?.LogEvent(name, values);
}
