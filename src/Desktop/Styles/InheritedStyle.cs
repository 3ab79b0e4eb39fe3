using Engine;

namespace Desktop.Styles;

/// <summary>What is beneath an object on a canvas, and how this affects its appearance.</summary>
/// <param name="Ink">The colour for texts and icons that have none of their own: cream on wood, ink on paper.</param>
/// <param name="Sunk">How far the contents are moved down by a pressed button.</param>
/// <param name="Target">The graphic that shows the state of the surrounding control.</param>
internal readonly record struct InheritedStyle(Color Ink, float Sunk = 0, Graphic? Target = null, ControlLook? State = null)
{
    public Color InkFor(Color color) => color is { R: 1, G: 1, B: 1 } ? Ink with { A = Ink.A * color.A } : color;
}
