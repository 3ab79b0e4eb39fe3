namespace MORV.Art.Sounds;

/// <summary>One sound, or one instrument, as written in <c>content</c>.</summary>
internal sealed record Sound
{
    /// <summary>For people: what is heard.</summary>
    public required string About { get; init; }

    /// <summary>Its family in <c>palette.json</c>, which decides how loud it is.</summary>
    public required string Group { get; init; }

    /// <summary>Decibels louder (or softer) than its group.</summary>
    public double Level { get; init; }

    /// <summary>How much of the room is heard, 0 to 1.</summary>
    public double Room { get; init; } = 0.25;

    /// <summary>How far the takes differ: 0.03 is 3% in pitch, and in proportion in time, place and force.</summary>
    public double Vary { get; init; } = 0.03;

    /// <summary>Length of a loop in seconds; 0 for a sound that ends.</summary>
    public double Loop { get; init; }

    public required Layer[] Layers { get; init; }
}
