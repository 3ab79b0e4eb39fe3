namespace MORV.Art.Sounds;

/// <summary>A gut or metal string over a wooden body: a delay line, as long as one swing, that loses its high tones first.</summary>
internal sealed record Pluck : Layer
{
    /// <summary>Such as "D3 A3 D4"; an instrument leaves it empty and is given its note.</summary>
    public string Notes { get; init; } = "";

    /// <summary>Seconds between the notes of a chord.</summary>
    public double Spread { get; init; } = 0.03;

    /// <summary>Seconds until a string at A3 has fallen by 60 dB.</summary>
    public double Ring { get; init; } = 3;

    /// <summary>0 a fingernail on wire, 1 a thumb on gut.</summary>
    public double Soft { get; init; } = 0.5;

    /// <summary>Where it is plucked: 0.5 in the middle (hollow), 0.1 at the bridge (thin).</summary>
    public double Place { get; init; } = 0.22;

    /// <summary>Hundredths of a half tone between the two strings of a course; 0 for single strings.</summary>
    public double Course { get; init; }

    /// <summary>Lowest tone of the body in hertz.</summary>
    public double Body { get; init; } = 110;

    protected override float[] Once(Playing playing)
    {
        double[] pitches = playing.Pitch > 0 ? [playing.Pitch] : [.. Notes.Split(' ').Select(Tone.Hertz)];
        var tape = new MixBuffer();
        for (var i = 0; i < pitches.Length; i++)
        {
            var pitch = pitches[i];
            var hold = playing.Seconds > 0 ? playing.Seconds : double.PositiveInfinity;
            var at = i * Spread * playing.Chance.Near(4 * playing.Vary);
            // One string swings up and down and to the side, at slightly different speeds: the tone lives.
            var apart = Math.Pow(2, Math.Max(0.6, Course) / 1200);
            tape.Add(at, String(pitch, 1, hold, playing), 0.65);
            tape.Add(at + (Course > 0 ? 0.004 : 0), String(pitch * apart, Course > 0 ? 1 : 0.45, hold, playing), 0.35);
        }

        return Bodied(tape.Samples);
    }

    private float[] String(double pitch, double lasting, double hold, Playing playing)
    {
        var ring = lasting * Ring * Math.Pow(220 / pitch, 0.45);
        var soft = Math.Clamp(Soft + 0.35 * (1 - playing.Force), 0, 1);
        var turn = 2 * Math.PI * pitch / Clip.Rate;

        // The loss filter swallows highs; its own delay is taken off the string so that the string stays in tune.
        var dull = 0.08 + 0.3 * soft * Math.Min(1, pitch / 500 + 0.35);
        var late = Math.Atan2(dull * Math.Sin(turn), 1 - dull * Math.Cos(turn)) / turn;
        var passes = (1 - dull) / Math.Sqrt(1 - 2 * dull * Math.Cos(turn) + dull * dull);
        var keep = Math.Min(0.99999, Math.Pow(10, -3 / (pitch * ring)) / passes);
        var swing = Clip.Rate / pitch - late;
        var whole = (int)(swing - 0.3);
        var rest = swing - whole;
        var allpass = Math.Sin((1 - rest) * turn / 2) / Math.Sin((1 + rest) * turn / 2);

        var line = Drawn(whole, soft, playing);
        var sound = new float[(int)(Math.Min(ring, hold + 0.25) * Clip.Rate)];
        var muted = Math.Pow(10, -3 / (pitch * 0.25)) / passes;
        double filtered = 0, before = 0, after = 0;
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            var now = line[at];
            sound[i] = (float)now;
            filtered = (1 - dull) * now + dull * filtered;
            var back = (i < hold * Clip.Rate ? keep : Math.Min(keep, muted)) * filtered;
            after = allpass * (back - after) + before;
            before = back;
            line[at] = after;
            if (++at == whole)
                at = 0;
        }

        return sound;
    }

    /// <summary>The string as the finger leaves it: a corner at the place, rounded by the finger, with a little scraping.</summary>
    private double[] Drawn(int length, double soft, Playing playing)
    {
        var line = new double[length];
        var place = Math.Clamp(Place + playing.Vary * playing.Chance.Signed(), 0.05, 0.5);
        for (var i = 0; i < length; i++)
            line[i] = (i < place * length ? 1 - place : -place) + 0.12 * (1 - soft) * playing.Chance.Signed();

        var finger = new LowPassFilter(700 + 7000 * (1 - soft) * (1 - soft) + 2 * Clip.Rate / (double)length);
        for (var pass = 0; pass < 3; pass++)
        {
            for (var i = 0; i < length; i++)
                line[i] = finger.Feed(line[i]);
        }

        var mean = line.Average();
        return [.. line.Select(v => v - mean)];
    }

    /// <summary>The wood and the air in it lift three regions, and give the finger's release a soft knock.</summary>
    private float[] Bodied(float[] sound)
    {
        StateVariableFilter[] body = [new(Body, 0.12), new(Body * 1.92, 0.1), new(Body * 3.7, 0.15)];
        double[] lift = [0.9, 1.1, 0.6];
        var floor = new HighPassFilter(Body * 0.5);
        for (var i = 0; i < sound.Length; i++)
        {
            var attack = Math.Min(1, i / 40.0);
            var heard = 0.8 * sound[i] * attack;
            for (var k = 0; k < body.Length; k++)
            {
                body[k].Feed(sound[i] * attack);
                heard += lift[k] * body[k].Band;
            }

            sound[i] = floor.Feed(heard);
        }

        return sound;
    }
}
