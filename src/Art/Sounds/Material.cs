namespace MORV.Art.Sounds;

/// <summary>What a thing is made of. This determines how it rings, how hard it strikes and how it sounds when rubbed.</summary>
internal sealed record Material
{
    /// <summary>The lowest tone in hertz of a thing of size 1. Half the size sounds an octave higher.</summary>
    public required double Pitch { get; init; }

    /// <summary>The frequencies of the clear modes, as multiples of the lowest.</summary>
    public double[] Modes { get; init; } = [1];

    /// <summary>The strengths of these modes; a missing one is 0.5.</summary>
    public double[] Strengths { get; init; } = [1];

    /// <summary>Seconds until the lowest tones have fallen by 60 dB.</summary>
    public required double Ring { get; init; }

    /// <summary>How much of each oscillation the material absorbs; high tones fade sooner. Wood 0.01 to 0.03, metal below 0.001.</summary>
    public double Loss { get; init; } = 0.01;

    /// <summary>Number and strength of the many weak modes between the clear ones. Without them wood sounds like a marimba.</summary>
    public int Grain { get; init; }
    public double GrainStrength { get; init; } = 0.1;

    /// <summary>How far each mode is split in two (0.002 = 0.2%), which makes the sound beat. Round things are never quite round.</summary>
    public double Split { get; init; }

    /// <summary>The contact time with what it strikes, in milliseconds. Bone 0.2, wood 0.6, cork 2, felt 5.</summary>
    public double Contact { get; init; } = 0.5;

    /// <summary>The frequency in hertz below which it can't move what it strikes: a die makes a table click, a fist makes it boom.</summary>
    public double Light { get; init; }

    public Rubbing Rubbing { get; init; } = new();

    /// <param name="damping">How much faster it falls silent than when it stands free, because of a hand or a cloth.</param>
    /// <param name="place">Where it is struck, 0 to 1.</param>
    internal List<Mode> CreateModes(double pitch, double damping, double place, SeededRandom chance)
    {
        var modes = new List<Mode>();
        for (var i = 0; i < Modes.Length; i++)
        {
            var strength = i < Strengths.Length ? Strengths[i] : 0.5;
            strength *= 0.4 + 0.6 * Math.Abs(Math.Sin(Math.PI * (i + 1) * place));
            Add(Modes[i] * pitch, strength);
        }

        const double top = 10000;
        var first = pitch * 1.4;
        for (var i = 0; i < Grain && first < top; i++)
            Add(first + (i + chance.Next()) * (top - first) / Grain, GrainStrength * chance.Signed());
        return modes;

        void Add(double hertz, double strength)
        {
            var seconds = 1 / (damping / Ring + hertz * Loss / 2.2);
            if (Split == 0)
            {
                modes.Add(new(hertz, strength, seconds));
                return;
            }

            modes.Add(new(hertz * (1 - Split / 2), 0.6 * strength, seconds));
            modes.Add(new(hertz * (1 + Split / 2), 0.4 * strength, seconds * 0.9));
        }
    }
}

/// <summary>The noise of something moving over a material, or of the air around it.</summary>
internal sealed record Rubbing
{
    /// <summary>The band of the noise in hertz.</summary>
    public double Low { get; init; } = 300;
    public double High { get; init; } = 3000;

    /// <summary>How much the noise sticks and slips (0 flows evenly), and how often per second.</summary>
    public double Rough { get; init; } = 0.5;
    public double Catches { get; init; } = 80;

    /// <summary>How much the thing itself resonates, 0 to 1: a drawer a lot, paper hardly.</summary>
    public double Body { get; init; }
}
