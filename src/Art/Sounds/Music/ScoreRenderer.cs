namespace MORV.Art.Sounds;

/// <summary>Plays a score into a seamless loop: notes that still ring at the end are heard at the start.</summary>
internal sealed class ScoreRenderer(Palette palette, IReadOnlyDictionary<string, Sound> instruments)
{
    /// <summary>How many notes are made at a time, in parallel.</summary>
    private const int BatchSize = 64;

    /// <summary>The highest sample value. The peaks between two samples are a little higher, and this keeps even those below -1 dB.</summary>
    private const double Ceiling = 0.84;

    private readonly SoundMaker m_maker = new(palette);

    /// <param name="take">Another take has the same form and length, but different variations.</param>
    public Clip Play(string name, Score score, int take)
    {
        var composer = new Composer(score, new SeededRandom(name, take));
        var notes = composer.Write();
        var time = new Time(score, composer.Chords.Count);
        var left = new MixBuffer(time.Length);
        var right = new MixBuffer(time.Length);
        var far = new MixBuffer(time.Length);
        foreach (var (partName, part) in score.Parts)
        {
            var line = Line([.. notes.Where(n => n.Part == partName)], part, time, new SeededRandom(name + partName, take));
            var gain = Math.Pow(10, part.Level / 20);
            var near = gain * (1 - 0.7 * part.Far);
            left.Add(0, line, near * Math.Cos(Math.PI / 4 * (1 + part.Pan)));
            right.Add(0, line, near * Math.Sin(Math.PI / 4 * (1 + part.Pan)));
            far.Add(0, line, gain * part.Far);
        }

        var (wetLeft, wetRight) = new Reverb(2.2, 1.1, 2600).Process(far.Samples, true);
        left.Add(0, wetLeft);
        right.Add(0, wetRight);
        return Finished([left.Samples, right.Samples]);
    }

    private float[] Line(Note[] notes, Part part, Time time, SeededRandom chance)
    {
        if (!instruments.TryGetValue(part.Instrument, out var instrument))
            throw new InvalidDataException($"instrument: there is no '{part.Instrument}'");

        var mix = new MixBuffer(time.Length);
        foreach (var batch in notes.Chunk(BatchSize))
        {
            var generators = batch.Select(_ => chance.Split()).ToArray();
            var sounds = new float[batch.Length][];
            Parallel.For(0, batch.Length, i =>
            {
                var note = batch[i];
                var seconds = time.At(note.Beat + note.Beats) - time.At(note.Beat);
                sounds[i] = m_maker.Play(
                    instrument, note.Number is { } number ? Tone.Hertz(number) : 0, seconds, Math.Min(1, note.Force), generators[i]);
            });
            for (var i = 0; i < batch.Length; i++)
                mix.Add(time.At(batch[i].Beat) + 0.007 * chance.Signed(), sounds[i], Math.Pow(batch[i].Force, 1.6));
        }

        return mix.Samples;
    }

    private Clip Finished(float[][] channels)
    {
        foreach (var channel in channels)
            SoundMaker.WithoutRumble(channel, true);
        return new(LoudnessNormalizer.Normalize(channels, palette.Group("music"), true, Ceiling, (0.005, 0.12), true));
    }

    /// <summary>Calculates when a beat is played. The tempo varies slightly within every four bars, but is even overall.</summary>
    private sealed class Time(Score score, int bars)
    {
        private readonly double m_breath = 4 * score.Beats;

        public double Length => bars * score.Beats * 60 / score.Tempo;

        public double At(double beat) =>
            60 / score.Tempo * (beat - score.Rubato * score.Beats * Math.Sin(2 * Math.PI * beat / m_breath));
    }
}
