namespace MORV.Art.Sounds;

/// <summary>A piece of music, as written in <c>content/music</c>. It has no end: the last bar leads into the first.</summary>
internal sealed record Score
{
    public required string About { get; init; }

    /// <summary>The home tone, such as "D", and the mode: ionian, dorian, phrygian, lydian, mixolydian, aeolian.</summary>
    public required string Tonic { get; init; }
    public required string Mode { get; init; }

    /// <summary>Beats in a bar, and in a minute.</summary>
    public int Beats { get; init; } = 4;
    public double Tempo { get; init; } = 80;

    /// <summary>How far the time breathes within four bars: 0.02 is 2% of a bar.</summary>
    public double Rubato { get; init; }

    /// <summary>How much changes when a section returns, 0 to 1.</summary>
    public double Freedom { get; init; } = 0.5;

    /// <summary>Rows of chords, one a bar, by name: "i IV VII i". See <see cref="Chord"/>.</summary>
    public required Dictionary<string, string> Chords { get; init; }

    /// <summary>Tunes in steps of the mode with their beats: "5:1.5 4:0.5 3 -:2". See <see cref="Melody"/>.</summary>
    public required Dictionary<string, string> Melodies { get; init; }

    /// <summary>Patterns over the present chord, one a bar: "r 1 2 3". See <see cref="Figure"/>.</summary>
    public required Dictionary<string, string> Figures { get; init; }

    public required Dictionary<string, Part> Parts { get; init; }

    public required Dictionary<string, Section> Sections { get; init; }

    /// <summary>The order of the sections: "A B A C".</summary>
    public required string Form { get; init; }
}

/// <summary>One player.</summary>
internal sealed record Part
{
    public required string Instrument { get; init; }

    /// <summary>The lowest and highest tone; empty for drums.</summary>
    public string Low { get; init; } = "C2";
    public string High { get; init; } = "C6";

    /// <summary>The octave in which the tonic of a melody lies.</summary>
    public int Octave { get; init; } = 4;

    public double Level { get; init; }

    /// <summary>-1 left, 1 right.</summary>
    public double Pan { get; init; }

    /// <summary>0 sits at the table, 1 plays in another room.</summary>
    public double Far { get; init; } = 0.2;
}

internal sealed record Section
{
    /// <summary>Names of rows of chords, one after the other.</summary>
    public required string Chords { get; init; }

    public double Force { get; init; } = 0.7;

    /// <summary>
    /// What each part plays: names of melodies and figures, "-" for a silent bar, "walk*3" for three times. Begins again
    /// until the section ends.
    /// </summary>
    public required Dictionary<string, string> Plays { get; init; }
}

/// <summary>One note to play.</summary>
/// <param name="Number">Its tone (A4 is 69); null for what has only one sound.</param>
internal sealed record Note(string Part, double Beat, double Beats, int? Number, double Force);
