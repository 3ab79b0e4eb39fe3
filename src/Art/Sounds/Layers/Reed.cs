namespace MORV.Art.Sounds;

/// <summary>A clarinet: breath opens and closes a reed on a tube whose far end is open, so only the odd overtones sound.</summary>
internal sealed record Reed : Layer
{
    public string Note { get; init; } = "";

    public double Length { get; init; } = 1;

    /// <summary>How much of the breath is heard beside the tone.</summary>
    public double Breath { get; init; } = 0.15;

    /// <summary>The frequency in hertz above which distance swallows the tones.</summary>
    public double Far { get; init; } = 2500;

    protected override float[] PlayOnce(PlayContext context)
    {
        var chance = context.Chance;
        var pitch = context.Pitch > 0 ? context.Pitch : Tone.Hertz(Note);
        var held = context.Seconds > 0 ? context.Seconds : Length;
        const double fade = 0.14;
        var sound = new float[(int)((held + fade) * Clip.Rate)];

        // The tube holds half an oscillation, minus the filter's delay.
        var swing = Clip.Rate / pitch / 2 - 0.5;
        var tube = new double[(int)swing + 2];
        var distance = new StateVariableFilter(Far);
        var wind = new LowPassFilter(1500);
        var trembling = 4.6 * chance.Near(0.08);
        double bell = 0, back = 0;
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            var time = i / (double)Clip.Rate;
            var tongue = Math.Min(1, time / 0.07);
            var end = Math.Clamp((held + fade - time) / fade, 0, 1);
            var tremble = 0.02 * Math.Min(1, Math.Max(0, time - 0.35) / 0.5) * Math.Sin(2 * Math.PI * trembling * time);
            var air = wind.Feed(chance.Signed());
            var blow = (0.62 + 0.22 * context.Force) * Math.Sin(Math.PI / 2 * tongue)
                * Math.Sin(Math.PI / 2 * end) * (1 + tremble + Breath * air);

            var read = at - swing;
            if (read < 0)
                read += tube.Length;
            var whole = (int)read;
            var part = read - whole;
            var arrived = tube[whole] * (1 - part) + tube[(whole + 1) % tube.Length] * part;
            back = 0.5 * (arrived + bell);
            bell = arrived;

            var gap = -0.95 * back - blow;
            tube[at] = blow + gap * Math.Clamp(0.7 - 0.3 * gap, -1, 1);
            distance.Feed(arrived + 0.5 * Breath * air * blow);
            sound[i] = (float)distance.Low;
            if (++at == tube.Length)
                at = 0;
        }

        var floor = new HighPassFilter(pitch * 0.6);
        for (var i = 0; i < sound.Length; i++)
            sound[i] = floor.Feed(sound[i]) * (float)Math.Min(1, (sound.Length - i) / 2000.0);
        return sound;
    }
}
