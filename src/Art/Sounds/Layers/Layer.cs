using System.Text.Json.Serialization;

namespace MORV.Art.Sounds;

/// <summary>One thing that happens in a sound: something is struck, rubbed, plucked or blown.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "kind")]
[JsonDerivedType(typeof(Strike), "strike")]
[JsonDerivedType(typeof(Rub), "rub")]
[JsonDerivedType(typeof(Pluck), "pluck")]
[JsonDerivedType(typeof(Reed), "reed")]
[JsonDerivedType(typeof(Hum), "hum")]
internal abstract record Layer
{
    /// <summary>Seconds from the start of the sound.</summary>
    public double At { get; init; }

    /// <summary>Decibels against a layer with level 0. All layers are first brought to the same loudness.</summary>
    public double Level { get; init; }

    public Repeat? Repeat { get; init; }

    internal void Lay(MixBuffer tape, Playing playing)
    {
        var own = new MixBuffer(playing.Loop);
        foreach (var (time, force) in Repeat?.Moments(playing.Chance, playing.Pace) ?? [(0, 1)])
            own.Add(time, Once(playing with { Force = playing.Force * force, Size = playing.Chance.Near(Repeat?.Sizes ?? 0) }), force);

        var samples = own.Samples;
        if (samples.All(s => s == 0))
            throw new InvalidDataException(
                $"layers: the {GetType().Name.ToLowerInvariant()} at {At} s is silent; its size and length must be above 0");

        var loudness = tape.Loops ? Loudness.Whole(samples) : Loudness.Peak(samples);
        tape.Add(At * playing.Pace, samples, Math.Pow(10, (Level - loudness) / 20));
    }

    protected abstract float[] Once(Playing playing);
}

/// <summary>How a description is played this time.</summary>
/// <param name="Force">0 to 1. Softer is also duller.</param>
/// <param name="Pitch">In hertz, for instruments; 0 leaves each layer its own.</param>
/// <param name="Seconds">How long a note is held; 0 leaves each layer its own.</param>
internal sealed record Playing(
    Palette Palette, SeededRandom Chance, double Vary, double Loop = 0, double Force = 1, double Pitch = 0, double Seconds = 0)
{
    /// <summary>One for the whole take, so that layers which belong together stay together.</summary>
    public double Pace { get; init; } = 1;

    /// <summary>This one among many, against their size.</summary>
    public double Size { get; init; } = 1;
}
