namespace Desktop.Rendering;

/// <summary>What the graphics card was asked to draw since the start, for measurements.</summary>
public static class DrawCalls
{
    public static long Count { get; internal set; }
}
