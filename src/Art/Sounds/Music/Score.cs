namespace MORV.Art.Sounds;

/// <summary>A piece of music, as written in <c>content/music</c>. It loops: the last bar leads into the first.</summary>
internal sealed record Score
{
    public required string About { get; init; }

    /// <summary>The home tone, such as "D", and the mode: ionian, dorian, phrygian, lydian, mixolydian, aeolian.</summary>
    public required string Tonic { get; init; }
    public required string Mode { get; init; }

    /// <summary>Beats per bar, and beats per minute.</summary>
    public int Beats { get; init; } = 4;
    public double Tempo { get; init; } = 80;

    /// <summary>How much the tempo varies within four bars: 0.02 is 2% of a bar.</summary>
    public double Rubato { get; init; }

    /// <summary>How much is varied when a section returns, 0 to 1.</summary>
    public double Freedom { get; init; } = 0.5;

    /// <summary>Chord progressions by name, one chord for each bar: "i IV VII i". See <see cref="Chord"/>.</summary>
    public required Dictionary<string, string> Chords { get; init; }

    /// <summary>Tunes by name, in steps of the mode with their beats: "5:1.5 4:0.5 3 -:2". See <see cref="Melody"/>.</summary>
    public required Dictionary<string, string> Melodies { get; init; }

    /// <summary>Accompaniment patterns by name, one bar each, played on the current chord: "r 1 2 3". See <see cref="Figure"/>.</summary>
    public required Dictionary<string, string> Figures { get; init; }

    public required Dictionary<string, Part> Parts { get; init; }

    public required Dictionary<string, Section> Sections { get; init; }

    /// <summary>The order of the sections: "A B A C".</summary>
    public required string Form { get; init; }
}

/// <summary>One player, with an instrument and a seat in the room.</summary>
internal sealed record Part
{
    public required string Instrument { get; init; }

    /// <summary>The lowest and highest tone. Drums don't need them.</summary>
    public string Low { get; init; } = "C2";
    public string High { get; init; } = "C6";

    /// <summary>The octave of a melody's tonic.</summary>
    public int Octave { get; init; } = 4;

    public double Level { get; init; }

    /// <summary>The position from -1 (left) to 1 (right).</summary>
    public double Pan { get; init; }

    /// <summary>The distance: 0 sits at the table, 1 plays in another room.</summary>
    public double Far { get; init; } = 0.2;
}

internal sealed record Section
{
    /// <summary>Names of chord progressions, played one after the other.</summary>
    public required string Chords { get; init; }

    public double Force { get; init; } = 0.7;

    /// <summary>
    /// What each part plays: names of melodies and figures, "-" for a silent bar, "walk*3" to play one three times. The list repeats until
    /// the section ends.
    /// </summary>
    public required Dictionary<string, string> Plays { get; init; }
}

/// <summary>One note to play.</summary>
/// <param name="Number">Its tone (A4 is 69); null for instruments with a single sound.</param>
internal sealed record Note(string Part, double Beat, double Beats, int? Number, double Force);
