namespace MORV.Art;

/// <summary>Presents a prop as a figure, so that it is cut out of paper like the heroes beside it.</summary>
internal sealed class PropFigure(IReadOnlyList<PropStroke> strokes) : IFigure
{
    public string Element => "light";
    public bool IsFoe => false;
    public Face Face => default;
    public float Size => 1;
    public float Height => 1;
    public float? WholeHeight => null;

    public void Draw(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        foreach (var stroke in strokes)
        {
            painter.Draw(stroke);
            if (!stroke.Paired)
                continue;
            canvas.Save();
            canvas.Scale(-1, 1);
            painter.Draw(stroke);
            canvas.Restore();
        }
    }

    private sealed class Painter(SKCanvas canvas) : PainterBase(canvas)
    {
        private const float THINNEST_ROD = 6;

        public void Draw(PropStroke stroke)
        {
            switch (stroke)
            {
                case { Cut: { } form }:
                    Cut(form, Paint(stroke.Paint));
                    break;
                case { Line: { } rod, Width: >= THINNEST_ROD }:
                    Limb(rod, Paint(stroke.Paint), stroke.Width, 2);
                    break;
                case { Line: { } line }:
                    Line(line, Paint(stroke.Paint), stroke.Width);
                    break;
                case { Glow: [var x, var y, var radius] }:
                    Shine(x, y, radius, Paint("lampglow").Alpha(0.5f));
                    break;
                case { Eyes: [var x, var y, var apart] }:
                    foreach (var side in Sides)
                    {
                        Dot(x + side * apart, y, 4.2f, 5.4f, Ink);
                        Dot(x + side * apart - 1.2f, y - 1.8f, 1.4f, 1.4f, ThemeColors.Cream);
                    }
                    break;
                default:
                    throw new InvalidDataException("a stroke needs a cut, a line, or three numbers for a glow or for eyes");
            }
        }
    }
}
