namespace Engine;

/// <summary>Chance for show only. Rules draw from generators that are passed to them.</summary>
public static class VisualRandom
{
    public static Random Shared { get; set; } = new();
}
