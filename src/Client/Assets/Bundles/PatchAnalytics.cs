using MORV.Client;

namespace Platform.Patch;

/// <summary>What the boot and its downloads tell of themselves, to the analytics if there are any.</summary>
public static class PatchAnalytics
{
    internal static string AppVersion => ClientConfig.Instance.Get(ClientConfig.APP_VERSION);

    internal static void LogEvent(string name, params object[] values) =>
        CoreManagers.FindManager<IAnalyticsService>()?.LogEvent(name, values);
}
