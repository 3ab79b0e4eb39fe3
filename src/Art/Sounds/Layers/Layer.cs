using System.Text.Json.Serialization;

namespace MORV.Art.Sounds;

/// <summary>One thing that happens in a sound: something is struck, rubbed, plucked or blown, or hums.</summary>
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

    /// <summary>All layers are first brought to the same loudness. Then this one is made louder by so many decibels, or softer if negative.</summary>
    public double Level { get; init; }

    public Repeat? Repeat { get; init; }

    internal void AddTo(MixBuffer mix, PlayContext context)
    {
        var own = new MixBuffer(context.Loop);
        foreach (var (time, force) in Repeat?.Moments(context.Chance, context.Pace) ?? [(0, 1)])
            own.Add(time, PlayOnce(context with { Force = context.Force * force, Size = context.Chance.Near(Repeat?.Sizes ?? 0) }), force);

        var samples = own.Samples;
        if (samples.All(s => s == 0))
            throw new InvalidDataException(
                $"layers: the {GetType().Name.ToLowerInvariant()} at {At} s is silent; its size and length must be above 0");

        var loudness = mix.Loops ? Loudness.Whole(samples) : Loudness.Peak(samples);
        mix.Add(At * context.Pace, samples, Math.Pow(10, (Level - loudness) / 20));
    }

    protected abstract float[] PlayOnce(PlayContext context);
}

/// <summary>The circumstances in which a description is played this time.</summary>
/// <param name="Force">0 to 1. Softer sounds are also duller.</param>
/// <param name="Pitch">The note in hertz, for instruments; 0 keeps each layer's own pitch.</param>
/// <param name="Seconds">How long a note is held; 0 keeps each layer's own length.</param>
internal sealed record PlayContext(
    Palette Palette, SeededRandom Chance, double Vary, double Loop = 0, double Force = 1, double Pitch = 0, double Seconds = 0)
{
    /// <summary>The tempo factor of the whole take. All layers share it, so that they stay in time with each other.</summary>
    public double Pace { get; init; } = 1;

    /// <summary>The size of this one of many repeated sounds, relative to their usual size.</summary>
    public double Size { get; init; } = 1;
}
