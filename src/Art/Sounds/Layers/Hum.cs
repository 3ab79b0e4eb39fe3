namespace MORV.Art.Sounds;

/// <summary>A steady low tone that swells a little, for loops such as the lamp.</summary>
internal sealed record Hum : Layer
{
    public double Pitch { get; init; } = 100;

    /// <summary>The strengths of the tone and its overtones.</summary>
    public double[] Partials { get; init; } = [1, 0.5, 0.25];

    protected override float[] PlayOnce(PlayContext context)
    {
        var seconds = context.Loop > 0 ? context.Loop : context.Seconds;
        var sound = new float[(int)Math.Round(seconds * Clip.Rate)];
        for (var n = 1; n <= Partials.Length; n++)
        {
            // Only whole oscillations, so that the loop has no seam.
            var swings = Math.Round(Pitch * n * seconds);
            var breaths = 2 + Math.Round(4 * context.Chance.Next());
            var phase = context.Chance.Next();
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
