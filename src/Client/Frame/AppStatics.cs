using System.Collections.Concurrent;

/// <summary>Statics outlive an app, and tests run many apps in one process: here they are cleared before the next begins.</summary>
public static class AppStatics
{
    private static readonly ConcurrentQueue<Action> sm_resets = [];

    /// <summary>The app is ending or over: nothing new may be made.</summary>
    public static bool ShuttingDown => !App.Exists || App.Current.IsQuitting;

    /// <summary>Call it once, from a static constructor.</summary>
    public static void OnReset(Action reset) => sm_resets.Enqueue(reset);

    public static void Reset()
    {
        foreach (var reset in sm_resets)
            reset();
    }
}
