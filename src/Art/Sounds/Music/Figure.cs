namespace MORV.Art.Sounds;

/// <summary>
/// A pattern for one bar, in equal steps: "1" to "6" are the tones of the chord from below, "r" and "f" its root and fifth
/// in the lowest octave, "1+3" both together, "x" and "X" a soft and a loud beat of a drum, "-" nothing.
/// </summary>
internal sealed class Figure(string text)
{
    private readonly string[] m_steps = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Beats from the start of the bar, tones (none for a drum) and whether it is a loud beat.</summary>
    public IEnumerable<(double Beat, int? Number, bool Loud)> Notes(int beats, Chord chord, Hand hand)
    {
        var voices = hand.Grip(chord);
        for (var i = 0; i < m_steps.Length; i++)
        {
            foreach (var word in m_steps[i].Split('+').Where(w => w != "-"))
            {
                int? number = word switch
                {
                    "x" or "X" => null,
                    "r" => hand.Lowest(chord.Root),
                    "f" => hand.Lowest(chord.Fifth),
                    _ when int.TryParse(word, out var voice) && voice is > 0 and < 7 => voices[Math.Min(voice, voices.Count) - 1],
                    _ => throw new InvalidDataException($"figures: '{word}' is none of 1 to 6, r, f, x, X, -")
                };
                yield return (i * beats / (double)m_steps.Length, number, word == "X");
            }
        }
    }

    /// <summary>Now and then two inner steps change places, or one is left out.</summary>
    public Figure Varied(SeededRandom chance, double freedom)
    {
        string[] steps = [.. m_steps];
        if (steps.Length > 3 && chance.Next() < freedom)
        {
            var at = 1 + (int)(chance.Next() * (steps.Length - 2));
            if (chance.Next() < 0.6)
                (steps[at], steps[at + 1]) = (steps[at + 1], steps[at]);
            else
                steps[at] = "-";
        }

        return new(string.Join(' ', steps));
    }
}

/// <summary>The hand of a player: moves as little as it can from chord to chord.</summary>
internal sealed class Hand(int low, int high)
{
    private const int Voices = 6;

    private List<int> m_last = [];

    public List<int> Grip(Chord chord)
    {
        List<int> all = [.. Enumerable.Range(low, high - low + 1).Where(chord.Has)];
        if (all.Count <= Voices)
            return all;
        m_last = Enumerable.Range(0, all.Count - Voices + 1).Select(i => all.GetRange(i, Voices)).MinBy(Way)!;
        return m_last;
    }

    public int Lowest(int root) => low + ((root - low) % 12 + 12) % 12;

    /// <summary>Without a last grip: from the middle of the range.</summary>
    private double Way(List<int> grip) => m_last.Count == 0
        ? Math.Abs(grip.Average() - (low + high) / 2.0)
        : grip.Zip(m_last, (a, b) => Math.Abs(a - b)).Sum() + 0.3 * Math.Abs(grip.Average() - (low + high) / 2.0);
}
