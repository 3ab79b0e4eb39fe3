namespace MORV.Art.Sounds;

/// <summary>Something is struck and rings.</summary>
internal sealed record Strike : Layer
{
    /// <summary>What rings.</summary>
    public required string Material { get; init; }

    /// <summary>What strikes it; without one, a thing of the same material.</summary>
    public string? With { get; init; }

    public double Size { get; init; } = 1;

    /// <summary>1 rings freely; 3 is held in a hand, 10 lies in cloth.</summary>
    public double Damping { get; init; } = 1;

    /// <summary>Half tones from which the pitch falls (or, below 0, rises) to its place, and in which time.</summary>
    public double Bend { get; init; }
    public double BendSeconds { get; init; } = 0.03;

    protected override float[] Once(Playing playing)
    {
        var (chance, vary) = (playing.Chance, playing.Vary);
        var material = playing.Palette.Material(Material);
        var striker = playing.Palette.Material(With ?? Material);

        var pitch = (playing.Pitch > 0 ? playing.Pitch : material.Pitch / Size / playing.Size) * chance.Near(vary);
        var modes = material.Swings(pitch, Damping * chance.Near(2 * vary), 0.37 + 3 * vary * chance.Signed(), chance);
        if (striker.Light > 0 && With != null)
            modes = [.. modes.Select(m => m with { Strength = m.Strength * Moved(m.Hertz / striker.Light) })];

        // A harder blow presses the surfaces together for a shorter time (Hertz).
        var contact = striker.Contact / 1000 * Math.Pow(Math.Max(0.05, playing.Force), -0.3);
        return Resonator.Ring(modes, Resonator.Contact(contact), Bend, BendSeconds);
    }

    private static double Moved(double height) => height * height / (1 + height * height);
}
