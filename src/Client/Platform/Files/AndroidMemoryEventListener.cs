using System.Globalization;

namespace Platform.Utility;

/// <summary>Reports when the machine runs low on memory, using the callbacks and levels of phones.</summary>
[PublicAPI]
public sealed class AndroidMemoryEventListener : MonoSingleton<AndroidMemoryEventListener>
{
    // The levels, in increasing order of urgency.
    public const int TRIM_MEMORY_RUNNING_MODERATE = 5;
    public const int TRIM_MEMORY_RUNNING_LOW = 10;
    public const int TRIM_MEMORY_RUNNING_CRITICAL = 15;
    public const int TRIM_MEMORY_UI_HIDDEN = 20;
    public const int TRIM_MEMORY_BACKGROUND = 40;
    public const int TRIM_MEMORY_MODERATE = 60;
    public const int TRIM_MEMORY_COMPLETE = 80;

    private OS.TrimMemoryCallback? m_androidTrimMemoryEvent;
    private OS.LowMemoryCallback? m_androidLowMemoryEvent;

    public void RegisterTrimMemoryCallback(OS.TrimMemoryCallback callback) => m_androidTrimMemoryEvent += callback;

    public void RegisterLowMemoryCallback(OS.LowMemoryCallback callback) => m_androidLowMemoryEvent += callback;

    /// <param name="message">Ignored.</param>
    public void HandleLowMemory(string message) => m_androidLowMemoryEvent?.Invoke();

    /// <param name="message">The level. If it isn't a number, the call is ignored.</param>
    public void HandleTrimMemory(string message)
    {
        if (int.TryParse(message, CultureInfo.InvariantCulture, out var level))
            m_androidTrimMemoryEvent?.Invoke(level);
    }

    protected override void OnCreateInstance() => Listen(App.Current, nameof(App.MemoryLow), OnMemoryLow);

    private void OnMemoryLow(MemoryNotice notice)
    {
        if (notice == MemoryNotice.Low)
            HandleLowMemory("");
        else
            HandleTrimMemory(TRIM_MEMORY_RUNNING_LOW.ToString(CultureInfo.InvariantCulture));
    }
}
