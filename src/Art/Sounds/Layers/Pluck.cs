namespace MORV.Art.Sounds;

/// <summary>A gut or metal string over a wooden body, made by a delay line as long as one oscillation that loses its high tones first.</summary>
internal sealed record Pluck : Layer
{
    /// <summary>The notes to pluck, such as "D3 A3 D4". Instruments leave this empty and are given their note.</summary>
    public string Notes { get; init; } = "";

    /// <summary>Seconds between the notes of a chord.</summary>
    public double Spread { get; init; } = 0.03;

    /// <summary>Seconds until a string at A3 has fallen by 60 dB.</summary>
    public double Ring { get; init; } = 3;

    /// <summary>How softly it is plucked: 0 is a fingernail on wire, 1 a thumb on gut.</summary>
    public double Soft { get; init; } = 0.5;

    /// <summary>Where the string is plucked: 0.5 is its middle (hollow), 0.1 near the bridge (thin).</summary>
    public double Place { get; init; } = 0.22;

    /// <summary>How far apart the two strings of a pair are tuned, in hundredths of a semitone; 0 for single strings.</summary>
    public double Course { get; init; }

    /// <summary>The lowest resonance of the body in hertz.</summary>
    public double Body { get; init; } = 110;

    protected override float[] PlayOnce(PlayContext context)
    {
        double[] pitches = context.Pitch > 0 ? [context.Pitch] : [.. Notes.Split(' ').Select(Tone.Hertz)];
        var mix = new MixBuffer();
        for (var i = 0; i < pitches.Length; i++)
        {
            var pitch = pitches[i];
            var hold = context.Seconds > 0 ? context.Seconds : double.PositiveInfinity;
            var at = i * Spread * context.Chance.Near(4 * context.Vary);
            // One string oscillates up and down and sideways at slightly different speeds, which makes the tone lively.
            var apart = Math.Pow(2, Math.Max(0.6, Course) / 1200);
            mix.Add(at, String(pitch, 1, hold, context), 0.65);
            mix.Add(at + (Course > 0 ? 0.004 : 0), String(pitch * apart, Course > 0 ? 1 : 0.45, hold, context), 0.35);
        }

        return Bodied(mix.Samples);
    }

    private float[] String(double pitch, double lasting, double hold, PlayContext context)
    {
        var ring = lasting * Ring * Math.Pow(220 / pitch, 0.45);
        var soft = Math.Clamp(Soft + 0.35 * (1 - context.Force), 0, 1);
        var turn = 2 * Math.PI * pitch / Clip.Rate;

        // The loss filter removes high tones. Its own delay is subtracted from the string's length, so that the string stays in tune.
        var dull = 0.08 + 0.3 * soft * Math.Min(1, pitch / 500 + 0.35);
        var late = Math.Atan2(dull * Math.Sin(turn), 1 - dull * Math.Cos(turn)) / turn;
        var passes = (1 - dull) / Math.Sqrt(1 - 2 * dull * Math.Cos(turn) + dull * dull);
        var keep = Math.Min(0.99999, Math.Pow(10, -3 / (pitch * ring)) / passes);
        var swing = Clip.Rate / pitch - late;
        var whole = (int)(swing - 0.3);
        var rest = swing - whole;
        var allpass = Math.Sin((1 - rest) * turn / 2) / Math.Sin((1 + rest) * turn / 2);

        var line = Drawn(whole, soft, context);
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

    /// <summary>Returns the slope along the string when the finger lets go: a step at the finger, which rounds it, with a little scraping.</summary>
    private double[] Drawn(int length, double soft, PlayContext context)
    {
        var line = new double[length];
        var place = Math.Clamp(Place + context.Vary * context.Chance.Signed(), 0.05, 0.5);
        for (var i = 0; i < length; i++)
            line[i] = (i < place * length ? 1 - place : -place) + 0.12 * (1 - soft) * context.Chance.Signed();

        var finger = new LowPassFilter(700 + 7000 * (1 - soft) * (1 - soft) + 2 * Clip.Rate / (double)length);
        for (var pass = 0; pass < 3; pass++)
        {
            for (var i = 0; i < length; i++)
                line[i] = finger.Feed(line[i]);
        }

        var mean = line.Average();
        return [.. line.Select(v => v - mean)];
    }

    /// <summary>Adds the body: the wood and the air in it boost three frequency ranges, and letting go of the string gives a soft knock.</summary>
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
