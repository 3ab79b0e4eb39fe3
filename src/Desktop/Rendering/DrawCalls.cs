namespace Desktop.Rendering;

/// <summary>Counts the draw calls for meshes since the start, for measurements.</summary>
public static class DrawCalls
{
    public static long Count { get; internal set; }
}
