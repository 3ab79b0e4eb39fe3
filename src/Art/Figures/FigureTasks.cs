namespace MORV.Art;

/// <summary>Makes all pictures of heroes and enemies with the layouts that put them on the table, and the paper figures of the scenery.</summary>
internal static class FigureTasks
{
    private const int PortraitSize = 192, CardSize = 320, FlatSize = 512, ClippingSize = 160;

    public static IEnumerable<BuildTask> All(Descriptions content)
    {
        var common = BuildTask.SourceHash("Figures") + ThemeColors.Recipe;
        return (from side in (string[])["heroes", "enemies"]
            from name in content.Names($"art/{side}")
            let who = $"{side}/{name}"
            select new BuildTask($"art/{who}", common + content.Text($"art/{who}"), output => Make(output, who, Read(content, who))))
            .Concat(from name in content.Names("art/scenery")
                let path = $"art/scenery/{name}"
                select new BuildTask(
                    path, common + content.Text(path),
                    output => FigurePrint.Make(output, path, new PropFigure(content.Read<PropLook>(path).Strokes))));
    }

    /// <param name="who">The path below <c>content/art</c>, such as "enemies/pinlet".</param>
    public static IFigure Read(Descriptions content, string who) =>
        who.StartsWith("heroes/") ? content.Read<HeroLook>($"art/{who}") : content.Read<EnemyLook>($"art/{who}");

    private static void Make(Output output, string who, IFigure figure)
    {
        var path = $"art/{who}";
        output.Picture(path, PortraitSize, PortraitSize, canvas => Portrait(canvas, figure));
        output.Picture($"{path}/card", CardSize, CardSize, canvas => Card(canvas, figure));
        output.Picture($"{path}/figure", FlatSize, FlatSize, canvas =>
            Standee.Stand(canvas, figure, FlatSize / 2, FlatSize - 14, FlatSize * 0.76f));
        if (!figure.IsFoe)
            output.Picture($"{path}/clipping", ClippingSize, ClippingSize, canvas => Clipping(canvas, figure));
        FigurePrint.Make(output, path, figure);
        output.Text($"visuals/{who}.xml", $"""<Use layout="visuals/Fighter" m_figure="{path}"/>""");
    }

    /// <summary>Draws the face in a circle, with a paper rim for heroes and a dark one for foes.</summary>
    private static void Portrait(SKCanvas canvas, IFigure figure)
    {
        const float middle = PortraitSize / 2f, radius = middle - 6;
        canvas.Save();
        using (var round = new SKRoundRect(SKRect.Create(6, 6, radius * 2, radius * 2), radius))
            canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
        CloseUp(canvas, figure, PortraitSize);
        canvas.Restore();
        using var rim = Stroke(Standee.Edge(figure).Lit(0.05f), 11);
        canvas.DrawCircle(middle, middle, radius - 2, rim);
        using var ring = Stroke(ThemeColors.Of(figure.IsFoe ? "color.healthDeep" : "color.brassDeep"), 4);
        canvas.DrawCircle(middle, middle, middle - 2.5f, ring);
    }

    /// <summary>Draws the face on a corner that was torn from the hero's card.</summary>
    private static void Clipping(SKCanvas canvas, IFigure figure)
    {
        using var torn = Shapes.Path("M14 18 L146 10 L134 44 L150 68 L126 88 L134 120 L98 122 L84 148 L52 134 L20 150 Z");
        canvas.Save();
        canvas.ClipPath(torn, SKClipOperation.Intersect, true);
        CloseUp(canvas, figure, ClippingSize);
        canvas.Restore();
        using var edge = Stroke(ThemeColors.Paper, 8);
        canvas.DrawPath(torn, edge);
    }

    private static void CloseUp(SKCanvas canvas, IFigure figure, float size)
    {
        var box = SKRect.Create(size, size);
        var color = ThemeColors.Element(figure.Element);
        var face = figure.Face;
        using (var back = Down(box, color.Shaded(figure.IsFoe ? 0.55f : 0.12f), color.Shaded(figure.IsFoe ? 0.8f : 0.5f)))
            canvas.DrawRect(box, back);
        canvas.Translate(size / 2, size / 2);
        canvas.Scale(size * 0.95f / face.Width / figure.Size);
        canvas.Translate(-face.Middle * figure.Size, (face.Width * 0.075f - face.Eyes) * figure.Size);
        figure.Draw(canvas);
    }

    /// <summary>Draws the picture of a hero card: the figure in front of its element's landscape.</summary>
    private static void Card(SKCanvas canvas, IFigure figure)
    {
        CutPaper.Landscape(canvas, SKRect.Create(CardSize, CardSize), figure.Element);
        var (feet, height) = figure.WholeHeight is { } top ? (1.02f, 262 / top) : (1.33f, 1.32f);
        Standee.Stand(canvas, figure, CardSize / 2, CardSize * feet, CardSize * height);
        var foot = new SKRect(0, CardSize * 0.84f, CardSize, CardSize);
        using var fade = Down(foot, new(0x1B, 0x0E, 0x10, 0), new(0x1B, 0x0E, 0x10, 120));
        canvas.DrawRect(foot, fade);
    }
}
