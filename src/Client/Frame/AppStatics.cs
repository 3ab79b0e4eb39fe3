using System.Collections.Concurrent;

/// <summary>Resets static fields before the next app starts. They outlive an app, and tests run many apps in one process.</summary>
public static class AppStatics
{
    private static readonly ConcurrentQueue<Action> sm_resets = [];

    /// <summary>Whether the app is ending or has ended. Nothing new may be created then.</summary>
    public static bool ShuttingDown => !App.Exists || App.Current.IsQuitting;

    /// <summary>Registers a reset. Call this once, from a static constructor.</summary>
    public static void OnReset(Action reset) => sm_resets.Enqueue(reset);

    public static void Reset()
    {
        foreach (var reset in sm_resets)
            reset();
    }
}
