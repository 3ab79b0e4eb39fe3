namespace Engine;

/// <summary>Random numbers for visual effects only. Game rules use generators that are passed to them.</summary>
public static class VisualRandom
{
    public static Random Shared { get; set; } = new();
}
