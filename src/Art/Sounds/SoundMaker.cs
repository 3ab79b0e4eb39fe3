namespace MORV.Art.Sounds;

/// <summary>Makes the samples of a sound from its description.</summary>
internal sealed class SoundMaker(Palette palette)
{
    /// <summary>The highest sample value, -3 dBFS, so that several sounds can play at once without distortion.</summary>
    public const double Ceiling = 0.7;

    /// <param name="take">Each take is another performance of the same description. Three are enough variety for the ear.</param>
    public Clip Make(string name, Sound sound, int take)
    {
        var loops = sound.Loop > 0;
        var chance = new SeededRandom(name, take);
        var context = new PlayContext(palette, chance, sound.Vary, sound.Loop) { Pace = loops ? 1 : chance.Near(sound.Vary) };
        var samples = InRoom(Dry(sound, context), sound.Room, loops);
        WithoutRumble(samples, loops);
        if (!loops)
            samples = Trim(samples);

        return new(LoudnessNormalizer.Normalize([samples], palette.Group(sound.Group) + sound.Level, loops, Ceiling, (0.0005, 0.003), loops));
    }

    /// <summary>Returns one note of an instrument at a standard loudness, without echo.</summary>
    public float[] Play(Sound instrument, double pitch, double seconds, double force, SeededRandom chance)
    {
        var context = new PlayContext(palette, chance, instrument.Vary, 0, force, pitch, seconds);
        return Dry(instrument, context);
    }

    private static float[] Dry(Sound sound, PlayContext context)
    {
        if (sound.Layers.Length == 0)
            throw new InvalidDataException("layers: a sound needs at least one");

        var mix = new MixBuffer(context.Loop);
        foreach (var layer in sound.Layers)
            layer.AddTo(mix, context);
        return mix.Samples;
    }

    private static float[] InRoom(float[] dry, double share, bool loops)
    {
        const double seconds = 0.28;
        var whole = loops ? dry : [.. dry, .. new float[(int)(seconds * Clip.Rate)]];
        var (wet, _) = new Reverb(1, seconds).Process(whole, loops);
        for (var i = 0; i < whole.Length; i++)
            wet[i] = (float)(whole[i] + share * wet[i]);
        return wet;
    }

    public static void WithoutRumble(float[] samples, bool loops)
    {
        var filter = new HighPassFilter(30);

        // What the filter does depends on the samples before. A loop is preceded by its own end, so feed that first.
        for (var i = loops ? Math.Max(0, samples.Length - Clip.Rate) : samples.Length; i < samples.Length; i++)
            filter.Feed(samples[i]);
        for (var i = 0; i < samples.Length; i++)
            samples[i] = filter.Feed(samples[i]);
    }

    /// <summary>Removes silence and fades both ends, so that nothing clicks.</summary>
    private static float[] Trim(float[] samples)
    {
        var silence = samples.Max(Math.Abs) * 0.0015f;
        var first = Math.Max(0, Array.FindIndex(samples, s => Math.Abs(s) > silence) - 20);
        var last = Array.FindLastIndex(samples, s => Math.Abs(s) > silence);
        var cut = samples[first..(last + 1)];
        var fade = Math.Min(cut.Length / 3, Clip.Rate / 50);
        for (var i = 0; i < 20; i++)
            cut[i] *= i / 20f;
        for (var i = 0; i < fade; i++)
            cut[^(i + 1)] *= i / (float)fade;
        return cut;
    }
}
