namespace MORV.Art.Sounds;

/// <summary>Something is struck and rings.</summary>
internal sealed record Strike : Layer
{
    /// <summary>The material of the thing that rings.</summary>
    public required string Material { get; init; }

    /// <summary>The material of the thing that strikes it; null if both are the same.</summary>
    public string? With { get; init; }

    public double Size { get; init; } = 1;

    /// <summary>How strongly the ringing is damped: 1 rings freely, 3 is held in a hand, 10 lies in cloth.</summary>
    public double Damping { get; init; } = 1;

    /// <summary>How many semitones above its final pitch the sound starts (below it, if negative), and how long it takes to get there.</summary>
    public double Bend { get; init; }
    public double BendSeconds { get; init; } = 0.03;

    protected override float[] PlayOnce(PlayContext context)
    {
        var chance = context.Chance;
        var vary = context.Vary;
        var material = context.Palette.Material(Material);
        var striker = context.Palette.Material(With ?? Material);

        var pitch = (context.Pitch > 0 ? context.Pitch : material.Pitch / Size / context.Size) * chance.Near(vary);
        var modes = material.CreateModes(pitch, Damping * chance.Near(2 * vary), 0.37 + 3 * vary * chance.Signed(), chance);
        if (striker.Light > 0 && With != null)
            modes = [.. modes.Select(m => m with { Strength = m.Strength * Moved(m.Hertz / striker.Light) })];

        // A harder blow presses the surfaces together for a shorter time (Hertz's contact theory).
        var contact = striker.Contact / 1000 * Math.Pow(Math.Max(0.05, context.Force), -0.3);
        return Resonator.Ring(modes, Resonator.Contact(contact), Bend, BendSeconds);
    }

    private static double Moved(double height) => height * height / (1 + height * height);
}
