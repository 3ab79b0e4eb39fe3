namespace MORV.Art.Sounds;

/// <summary>A sound or an instrument, as written in <c>content</c>.</summary>
internal sealed record Sound
{
    /// <summary>A description for people of what is heard.</summary>
    public required string About { get; init; }

    /// <summary>Its group in <c>palette.json</c>, which decides how loud it is.</summary>
    public required string Group { get; init; }

    /// <summary>How many decibels louder (or softer, if negative) than its group it is.</summary>
    public double Level { get; init; }

    /// <summary>How much of the room is heard, 0 to 1.</summary>
    public double Room { get; init; } = 0.25;

    /// <summary>How much the takes differ: 0.03 is 3% in pitch, with timing, damping and position in proportion.</summary>
    public double Vary { get; init; } = 0.03;

    /// <summary>Length of a loop in seconds; 0 for a sound that ends.</summary>
    public double Loop { get; init; }

    public required Layer[] Layers { get; init; }
}
