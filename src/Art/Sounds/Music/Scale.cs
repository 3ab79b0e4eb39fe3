namespace MORV.Art.Sounds;

/// <summary>A mode with its tonic: the seven tones that a piece uses.</summary>
internal sealed class Scale
{
    private static readonly string[] sm_modes = ["ionian", "dorian", "phrygian", "lydian", "mixolydian", "aeolian"];
    private static readonly int[] sm_major = [0, 2, 4, 5, 7, 9, 11];

    private readonly int m_mode;

    public Scale(string tonic, string mode)
    {
        m_mode = Array.IndexOf(sm_modes, mode);
        if (m_mode < 0)
            throw new InvalidDataException($"mode: '{mode}' isn't one of {string.Join(", ", sm_modes)}");
        Tonic = Sounds.Tone.Number(tonic + "0") % 12;
    }

    /// <summary>The home tone: 0 is C, 11 is B.</summary>
    public int Tonic { get; }

    /// <param name="step">1 is the tonic, 8 its octave, 0 the step below it.</param>
    public int Tone(int step, int octave)
    {
        var place = m_mode + step - 1;
        var turns = (int)Math.Floor(place / 7.0);
        return 12 * (octave + 1) + Tonic + sm_major[place - 7 * turns] + 12 * turns - sm_major[m_mode];
    }
}

/// <summary>
/// A chord on a step of the mode, "i" to "VII". Upper and lower case mean the same, because the mode decides between major and minor.
/// Suffixes: "7" adds the seventh, "+" makes the third major, "sus" replaces the third with the fourth, and "5" omits the third.
/// </summary>
internal sealed class Chord
{
    private static readonly string[] sm_steps = ["I", "II", "III", "IV", "V", "VI", "VII"];

    public Chord(string name, Scale scale)
    {
        Name = name;
        var step = 1 + Array.IndexOf(sm_steps, new string([.. name.TakeWhile(char.IsLetter)]).Replace("sus", "").ToUpperInvariant());
        if (step == 0)
            throw new InvalidDataException($"chords: '{name}' isn't a chord; write one like i, IV, V+ or VII7");
        Root = Class(scale.Tone(step, 4));
        Fifth = Class(scale.Tone(step + 4, 4));
        var third = name.EndsWith('+') ? (Root + 4) % 12 : Class(scale.Tone(step + (name.EndsWith("sus") ? 3 : 2), 4));
        Tones = name.EndsWith('5') ? [Root, Fifth]
            : name.EndsWith('7') ? [Root, third, Fifth, Class(scale.Tone(step + 6, 4))]
            : [Root, third, Fifth];
    }

    public string Name { get; }
    public int Root { get; }
    public int Fifth { get; }

    /// <summary>The tones without their octave: 0 is C.</summary>
    public IReadOnlyList<int> Tones { get; }

    public bool Has(int number) => Tones.Contains(Class(number));

    private static int Class(int number) => number % 12;
}
