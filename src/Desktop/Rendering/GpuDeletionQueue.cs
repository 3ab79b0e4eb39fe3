using System.Collections.Concurrent;

namespace Desktop.Rendering;

/// <summary>
/// Resources on the graphics card whose owners no longer exist. Only the drawing thread may access the graphics card, but finalizers run on
/// another one. They therefore leave the deletion to this class.
/// </summary>
internal static class GpuDeletionQueue
{
    private static readonly ConcurrentQueue<Action> sm_waiting = new();

    public static void Add(Action delete) => sm_waiting.Enqueue(delete);

    /// <summary>Deletes the resources. Called once per frame, while the window's context is active.</summary>
    public static void Delete()
    {
        while (sm_waiting.TryDequeue(out var delete)) delete();
    }
}
