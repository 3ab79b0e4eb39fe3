namespace MORV.Art.Sounds;

/// <summary>One way in which a thing oscillates when it is struck.</summary>
/// <param name="Seconds">How long it takes to fall by 60 dB.</param>
internal readonly record struct Mode(double Hertz, double Strength, double Seconds);

/// <summary>Makes things ring: takes the force that acts on a thing, and returns the sum of its modes.</summary>
internal static class Resonator
{
    private const int Step = 32;

    /// <summary>Returns the force of a contact of this length. Hard things touch only briefly, which sounds bright.</summary>
    public static float[] Contact(double seconds)
    {
        var length = Math.Max(2, (int)Math.Round(seconds * Clip.Rate));
        var force = new float[length];
        for (var i = 0; i < length; i++)
            force[i] = (float)((1 - Math.Cos(2 * Math.PI * (i + 0.5) / length)) / length);
        return force;
    }

    /// <param name="bend">How many semitones higher (a slack drum) or lower (a bubble) the sound starts.</param>
    public static float[] Ring(IReadOnlyCollection<Mode> modes, ReadOnlySpan<float> force, double bend = 0, double bendSeconds = 0.03)
    {
        var longest = modes.Count == 0 ? 0 : modes.Max(m => m.Seconds);
        var sound = new float[force.Length + (int)(1.2 * longest * Clip.Rate)];
        foreach (var mode in modes)
            AddMode(sound, mode, force, bend, bendSeconds);
        return sound;
    }

    /// <summary>Adds one mode, as a pointer that rotates and shrinks. Unlike a recursive filter, this stays stable while the pitch changes.</summary>
    private static void AddMode(float[] sound, Mode mode, ReadOnlySpan<float> force, double bend, double bendSeconds)
    {
        if (mode.Hertz > 0.45 * Clip.Rate)
            return;

        var end = Math.Min(sound.Length, force.Length + (int)(1.2 * mode.Seconds * Clip.Rate));
        var shrink = Math.Exp(-6.91 / (mode.Seconds * Clip.Rate));
        double x = 0, y = 0, cos = 0, sin = 0;
        for (var i = 0; i < end; i++)
        {
            if (i == 0 || (bend != 0 && i % Step == 0))
            {
                var shift = bend == 0 ? 1 : Math.Pow(2, bend / 12 * Math.Exp(-i / (bendSeconds * Clip.Rate)));
                (sin, cos) = Math.SinCos(2 * Math.PI * mode.Hertz * shift / Clip.Rate);
                sin = sin * shrink;
                cos = cos * shrink;
            }

            (x, y) = (cos * x - sin * y, sin * x + cos * y);
            if (i < force.Length)
                x += force[i];
            sound[i] += (float)(mode.Strength * y);
        }
    }
}
