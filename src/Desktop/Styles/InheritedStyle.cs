using Engine;

namespace Desktop.Styles;

/// <summary>What something on a canvas stands on.</summary>
/// <param name="Ink">Of texts and icons whose colour is left white: cream on wood, ink on paper.</param>
/// <param name="Sunk">How far a pressed button has taken them down.</param>
/// <param name="Target">The graphic that shows the state of the control around it.</param>
internal readonly record struct InheritedStyle(Color Ink, float Sunk = 0, Graphic? Target = null, ControlLook? State = null)
{
    public Color InkFor(Color color) => color is { R: 1, G: 1, B: 1 } ? Ink with { A = Ink.A * color.A } : color;
}
