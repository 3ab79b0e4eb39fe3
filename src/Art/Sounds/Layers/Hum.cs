namespace MORV.Art.Sounds;

/// <summary>A steady low tone that breathes a little, for loops: the lamp.</summary>
internal sealed record Hum : Layer
{
    public double Pitch { get; init; } = 100;

    /// <summary>Strengths of the tone and its multiples.</summary>
    public double[] Partials { get; init; } = [1, 0.5, 0.25];

    protected override float[] Once(Playing playing)
    {
        var seconds = playing.Loop > 0 ? playing.Loop : playing.Seconds;
        var sound = new float[(int)Math.Round(seconds * Clip.Rate)];
        for (var n = 1; n <= Partials.Length; n++)
        {
            // Whole swings only, so that the loop closes.
            var swings = Math.Round(Pitch * n * seconds);
            var breaths = 2 + Math.Round(4 * playing.Chance.Next());
            var phase = playing.Chance.Next();
            for (var i = 0; i < sound.Length; i++)
            {
                var part = i / (double)sound.Length;
                var breath = 1 + 0.3 * Math.Sin(2 * Math.PI * (breaths * part + phase));
                sound[i] += (float)(Partials[n - 1] * breath * Math.Sin(2 * Math.PI * (swings * part + phase)));
            }
        }

        return sound;
    }
}
