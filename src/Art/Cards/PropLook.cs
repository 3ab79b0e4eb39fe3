namespace MORV.Art;

/// <summary>A thing or an animal on a card, as written in <c>content/art/props</c>. It stands on (0, 0), about 200 high and wide.</summary>
/// <param name="Strokes">From the back to the front.</param>
/// <param name="On">Another prop, which is drawn first.</param>
internal sealed record PropLook(PropStroke[] Strokes, string? On = null);

/// <summary>One of four: a cut form, a line, a glow, or eyes.</summary>
internal sealed record PropStroke
{
    // Paths, written as SVG.
    public string? Cut { get; init; }
    public string? Line { get; init; }

    /// <summary>A pot of the paint box.</summary>
    public string Paint { get; init; } = "soot";

    public float Width { get; init; }

    /// <summary>x, y and radius.</summary>
    public float[]? Glow { get; init; }

    /// <summary>x, y, and how far each is from there; 0 gives one eye.</summary>
    public float[]? Eyes { get; init; }

    /// <summary>It is drawn once more, mirrored.</summary>
    public bool Paired { get; init; }
}
