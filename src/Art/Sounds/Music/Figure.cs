namespace MORV.Art.Sounds;

/// <summary>
/// An accompaniment pattern for one bar, in equal steps. "1" to "6" are the tones of the chord from the lowest up, "r" and "f" its root and
/// fifth in the lowest octave, and "1+3" is two tones together. "x" and "X" are a soft and a loud drum beat, "-" is silence.
/// </summary>
internal sealed class Figure(string text)
{
    private readonly string[] m_steps = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Returns each note's beat from the start of the bar, its tone (null for a drum), and whether it is a loud beat.</summary>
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
                    _ => throw new InvalidDataException($"figures: '{word}' isn't one of 1 to 6, r, f, x, X, -")
                };
                yield return (i * beats / (double)m_steps.Length, number, word == "X");
            }
        }
    }

    /// <summary>Returns a variation: sometimes two neighbouring steps are swapped, or one is left out, but the first step always stays.</summary>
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

/// <summary>A player's hand, which moves as little as possible from chord to chord.</summary>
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

    /// <summary>Returns how far the hand has to move for a grip. For the first one, its distance from the middle of the range counts.</summary>
    private double Way(List<int> grip) => m_last.Count == 0
        ? Math.Abs(grip.Average() - (low + high) / 2.0)
        : grip.Zip(m_last, (a, b) => Math.Abs(a - b)).Sum() + 0.3 * Math.Abs(grip.Average() - (low + high) / 2.0);
}
