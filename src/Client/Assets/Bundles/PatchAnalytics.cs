using MORV.Client;

namespace Platform.Patch;

/// <summary>What the boot and its downloads tell of themselves, for whoever keeps statistics.</summary>
public static class PatchAnalytics
{
    public const string FORMATS_FILE = "analytics/PatcherAnalyticsFormats.xml";

    static PatchAnalytics() => AppStatics.OnReset(() => OnEvent = null);

    /// <summary>With the event's name, and its values in the order of <see cref="FORMATS_FILE"/>.</summary>
    public static event Action<string, object[]>? OnEvent;

    internal static string AppVersion => ClientConfig.Instance.Get(ClientConfig.APP_VERSION);

    internal static void LogEvent(string name, params object[] values) => OnEvent?.Invoke(name, values);
}
