namespace MORV.Art.Sounds;

/// <summary>Something slides over a material, or air or flames move: noise that sticks and slips.</summary>
internal sealed record Rub : Layer
{
    private const int Step = 16;

    public required string Material { get; init; }

    /// <summary>Length in seconds. In a loop it lasts all the time.</summary>
    public double Length { get; init; } = 0.2;

    /// <summary>When it is loudest, as a fraction of its length.</summary>
    public double Peak { get; init; } = 0.3;

    /// <summary>Larger things sound lower.</summary>
    public double Size { get; init; } = 1;

    /// <summary>How far the frequency band of the noise has moved by the end: 2 is an octave up.</summary>
    public double Glide { get; init; } = 1;

    protected override float[] PlayOnce(PlayContext context)
    {
        var chance = context.Chance;
        var vary = context.Vary;
        var material = context.Palette.Material(Material);
        var rubbing = material.Rubbing;
        var loops = context.Loop > 0;
        var length = loops ? context.Loop : (context.Seconds > 0 ? context.Seconds : Length) * chance.Near(2 * vary);
        var noise = new float[(int)Math.Round(length * Clip.Rate)];
        var catches = new float[noise.Length];
        for (var i = 0; i < noise.Length; i++)
        {
            noise[i] = (float)chance.Signed();
            catches[i] = (float)chance.Signed();
        }

        var low = new StateVariableFilter(100);
        var high = new StateVariableFilter(1000);
        var grip = new StateVariableFilter(rubbing.Catches);
        var sound = new float[noise.Length];
        var size = Size * context.Size * chance.Near(vary);
        // A loop is processed twice, so that the second time the filters start in the state in which the loop ends.
        for (var pass = loops ? 0 : 1; pass < 2; pass++)
        {
            for (var i = 0; i < noise.Length; i++)
            {
                var part = i / (double)noise.Length;
                if (i % Step == 0)
                {
                    var shift = Math.Pow(Glide, loops ? 0 : part) / size;
                    low.Move(rubbing.Low * shift);
                    high.Move(rubbing.High * shift);
                }

                grip.Feed(catches[i]);
                var hold = grip.Low * grip.Low * Clip.Rate / rubbing.Catches;
                low.Feed(noise[i] * (1 - rubbing.Rough + rubbing.Rough * hold));
                high.Feed(low.High);
                sound[i] = (float)(high.Low * (loops ? 1 : Swell(part)));
            }
        }

        return rubbing.Body > 0 && !loops ? WithBody(sound, material, size, chance) : sound;
    }

    /// <summary>Returns the volume at a point in time: it rises to the peak and falls to zero, smoothly.</summary>
    private double Swell(double part)
    {
        var way = part < Peak ? part / Peak : (1 - part) / (1 - Peak);
        var rise = Math.Sin(Math.PI / 2 * way);
        return rise * rise;
    }

    private static float[] WithBody(float[] sound, Material material, double size, SeededRandom chance)
    {
        var modes = material.CreateModes(material.Pitch / size, 1, 0.37, chance);
        var body = Resonator.Ring(modes, sound);
        var share = material.Rubbing.Body / Math.Max(1e-9, Rms(body)) * Rms(sound);
        for (var i = 0; i < body.Length; i++)
            body[i] = (float)(share * body[i] + (i < sound.Length ? (1 - material.Rubbing.Body) * sound[i] : 0));
        return body;
    }

    private static double Rms(float[] samples) => Math.Sqrt(samples.Sum(s => (double)s * s) / samples.Length);
}
