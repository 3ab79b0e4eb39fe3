namespace MORV.Art.Sounds;

/// <summary>Turns a score into notes, section by section. A section that returns is varied a little.</summary>
internal sealed class Composer(Score score, SeededRandom chance)
{
    private readonly Scale m_scale = new(score.Tonic, score.Mode);
    private readonly Dictionary<string, Hand> m_hands =
        score.Parts.ToDictionary(p => p.Key, p => new Hand(Tone.Number(p.Value.Low), Tone.Number(p.Value.High)));
    private readonly List<Note> m_notes = [];
    private readonly List<Chord> m_chords = [];

    /// <summary>The chords, one for each bar.</summary>
    public IReadOnlyList<Chord> Chords => m_chords;

    public IReadOnlyList<Note> Write()
    {
        var played = new HashSet<string>();
        foreach (var name in Words(score.Form))
        {
            var returns = !played.Add(name);
            Play(Find(score.Sections, name, "sections"), returns ? score.Freedom : 0);
        }

        return m_notes;
    }

    private void Play(Section section, double freedom)
    {
        var start = m_chords.Count;
        foreach (var row in Words(section.Chords))
            m_chords.AddRange(Words(Find(score.Chords, row, "chords")).Select(name => new Chord(name, m_scale)));

        foreach (var (part, line) in section.Plays)
        {
            var player = Find(score.Parts, part, "parts");
            string[] words = [.. Words(line).SelectMany(Repeated)];
            if (words.Length == 0)
                throw new InvalidDataException($"plays: part '{part}' has nothing to play; leave it out");

            var bar = start;
            for (var i = 0; bar < m_chords.Count; i++)
            {
                var word = words[i % words.Length];
                if (word == "-")
                    bar++;
                else if (score.Melodies.TryGetValue(word, out var tune))
                    bar += Sing(word, Melody.Read(tune), part, player, bar, section.Force, freedom);
                else
                    Accompany(new Figure(Find(score.Figures, word, "figures")), part, bar++, section.Force, freedom);
            }
        }
    }

    private int Sing(string name, Melody melody, string part, Part player, int bar, double force, double freedom)
    {
        var bars = (int)(melody.Beats / score.Beats);
        if (bars == 0 || bars * score.Beats != melody.Beats)
            throw new InvalidDataException(
                $"melodies: '{name}' has {melody.Beats} beats, which isn't a whole number of bars with {score.Beats} beats each");
        if (bar + bars > m_chords.Count)
            throw new InvalidDataException($"melodies: '{name}' of part '{part}' is longer than the rest of its section");

        if (freedom > 0)
            melody = melody.Varied(m_scale, beat => m_chords[bar + (int)(beat / score.Beats)], chance, freedom);
        foreach (var (beat, beats, number) in melody.Notes(m_scale, player.Octave))
        {
            // A phrase gets louder towards its middle, then softer again.
            var arc = 0.88 + 0.16 * Math.Sin(Math.PI * Math.Min(1, (beat + 1) / melody.Beats));
            m_notes.Add(new(part, bar * score.Beats + beat, beats, number, force * arc * Accent(beat)));
        }

        return bars;
    }

    private void Accompany(Figure figure, string part, int bar, double force, double freedom)
    {
        if (freedom > 0 && bar % 2 == 1)
            figure = figure.Varied(chance, freedom);
        foreach (var (beat, number, loud) in figure.Notes(score.Beats, m_chords[bar], m_hands[part]))
            m_notes.Add(new(part, bar * score.Beats + beat, score.Beats - beat, number, force * (loud ? 1.25 : 1) * Accent(beat)));
    }

    private double Accent(double beat) => (beat % score.Beats == 0 ? 1 : beat % 1 == 0 ? 0.88 : 0.76) * chance.Near(0.07);

    private static string[] Words(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static IEnumerable<string> Repeated(string word)
    {
        var parts = word.Split('*');
        var times = 1;
        if (parts.Length > 1 && !int.TryParse(parts[1], out times))
            throw new InvalidDataException($"plays: '{word}' must end with the number of repetitions, as in 'verse*2'");
        return Enumerable.Repeat(parts[0], times);
    }

    private static T Find<T>(Dictionary<string, T> all, string name, string field) =>
        all.TryGetValue(name, out var found) ? found : throw new InvalidDataException($"{field}: there is no '{name}'");
}
