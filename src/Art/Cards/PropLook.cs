namespace MORV.Art;

/// <summary>A thing or an animal on a card, as written in <c>content/art/props</c>. It stands on (0, 0), about 200 high and wide.</summary>
/// <param name="Strokes">The strokes, from back to front.</param>
/// <param name="On">The name of another prop that is drawn underneath, if any.</param>
internal sealed record PropLook(PropStroke[] Strokes, string? On = null);

/// <summary>One stroke of a prop. It sets exactly one of <see cref="Cut"/>, <see cref="Line"/>, <see cref="Glow"/> and <see cref="Eyes"/>.</summary>
internal sealed record PropStroke
{
    // SVG paths: a filled form, and a line.
    public string? Cut { get; init; }
    public string? Line { get; init; }

    /// <summary>The name of a colour in the paint box.</summary>
    public string Paint { get; init; } = "soot";

    public float Width { get; init; }

    /// <summary>The glow's x, y and radius.</summary>
    public float[]? Glow { get; init; }

    /// <summary>The x and y between the eyes, and each eye's distance from there; 0 gives a single eye.</summary>
    public float[]? Eyes { get; init; }

    /// <summary>Whether the stroke is drawn a second time, mirrored.</summary>
    public bool Paired { get; init; }
}
