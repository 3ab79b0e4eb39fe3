using System.Collections.Concurrent;

namespace Desktop.Rendering;

/// <summary>
/// What the graphics card still holds of things that are gone. Nobody may talk to the card but the thread that draws,
/// and things that nobody holds any more are found by another one.
/// </summary>
internal static class GpuDeletionQueue
{
    private static readonly ConcurrentQueue<Action> sm_waiting = new();

    public static void Add(Action delete) => sm_waiting.Enqueue(delete);

    /// <summary>Once a frame, with the window's context.</summary>
    public static void Delete()
    {
        while (sm_waiting.TryDequeue(out var delete)) delete();
    }
}
