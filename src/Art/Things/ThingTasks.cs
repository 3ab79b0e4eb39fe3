namespace MORV.Art;

/// <summary>Makes all other pictures: items, banners, signs, icons, tiles, and the textures of the table and the room.</summary>
internal static class ThingTasks
{
    private const int ItemSize = 192, SignSize = 112, FaceSize = 160, IconSize = 96, TileSize = 128, LandVariants = 4, HighestNumber = 12, BannerSize = 192;

    public static IEnumerable<BuildTask> All(Descriptions content)
    {
        var common = BuildTask.SourceHash("Things") + BuildTask.SourceHash("Figures") + ThemeColors.Recipe;
        yield return new("art/prints/planks", common, output => output.Picture("art/prints/planks", 2048, 2048, RoomPainter.DrawPlanks));
        yield return new("art/prints/wall", common, output => output.Picture("art/prints/wall", 1040, 300, RoomPainter.DrawWall));
        yield return new("art/tiles", common, MakeTiles);
        yield return new("art/icons", common, MakeIcons);
        foreach (var ground in ThemeColors.Names("dice"))
            yield return new($"art/signs/{ground}", common, output => MakeSigns(output, ground, Icons.Names));
        foreach (var ground in ThemeColors.Names("boardDice"))
            yield return new($"art/signs/{ground}", common, output => MakeSigns(output, ground, []));

        foreach (var path in content.Names("art/items").Select(name => $"art/items/{name}"))
        {
            yield return new(path, common + content.Text(path), output => output.Picture(path, ItemSize, ItemSize,
                canvas => DrawItem(canvas, content.Read<ItemLook>(path))));
        }

        foreach (var path in content.Names("art/banners").Select(name => $"art/banners/{name}"))
            yield return new(path, common + content.Text(path), output => MakeBanner(output, path, content.Read<BannerLook>(path)));
    }

    /// <summary>
    /// Draws an item with a faint light around it, because a plum-coloured coat would be invisible in a plum-coloured slot. A frame has no
    /// light: it fills the picture, so the light would be cut off at the edges.
    /// </summary>
    private static void DrawItem(SKCanvas canvas, ItemLook look)
    {
        using var light = SKImageFilter.CreateDropShadow(0, 0, 3, 3, ThemeColors.Cream.WithAlpha(150));
        using var lit = new SKPaint { ImageFilter = look.Shape == ItemShape.Frame ? null : light };
        canvas.SaveLayer(lit);
        ItemPainter.Draw(canvas, look, ItemSize / 2, ItemSize / 2, ItemSize * 0.94f);
        canvas.Restore();
    }

    private static void MakeBanner(Output output, string path, BannerLook look)
    {
        const float scale = BannerSize / BannerPainter.HEIGHT;
        output.Picture(path, (int)(BannerPainter.WIDTH * scale), BannerSize, canvas =>
        {
            canvas.Scale(scale);
            canvas.Translate(BannerPainter.WIDTH / 2, BannerPainter.HEIGHT / 2);
            new BannerPainter(canvas, look).Draw();
        });
    }

    private static void MakeTiles(Output output)
    {
        var sheet = new PrintSheet();
        sheet.Add("side", TilePainter.Side);
        sheet.Add("stone", TilePainter.Stone);
        foreach (var (name, draw) in GroundPainter.Prints)
            sheet.Add(name, draw);
        foreach (var kind in ThemeColors.Names("tile"))
        {
            sheet.Add(kind, (canvas, size) => TilePainter.Road(canvas, size, kind));
            output.Text($"visuals/tiles/{kind}.xml", $"""<Use layout="visuals/Tile" m_kind="{kind}"/>""");
            output.Picture($"art/tiles/{kind}", TileSize, TileSize, canvas =>
            {
                using var round = new SKRoundRect(SKRect.Create(TileSize, TileSize), TileSize * 0.14f);
                canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
                TilePainter.Road(canvas, TileSize, kind);
            });
        }

        foreach (var land in ThemeColors.Names("land"))
        {
            foreach (var variant in Enumerable.Range(0, LandVariants))
                sheet.Add($"{land} {variant}", (canvas, size) => TilePainter.Land(canvas, size, land, variant));
        }

        sheet.Save(output, "art/prints/tiles");
    }

    private static void MakeIcons(Output output)
    {
        foreach (var name in Icons.Names)
        {
            output.Picture($"art/icons/{name}", IconSize, IconSize,
                canvas => Icons.Draw(canvas, name, IconSize / 2, IconSize / 2, IconSize, ThemeColors.Cream));
        }
    }

    /// <summary>
    /// Makes each sign and number in several forms: a rounded square for lists, and an engraved side of a die, with an edge line ("print")
    /// and without one ("plain").
    /// </summary>
    private static void MakeSigns(Output output, string ground, IEnumerable<string> signs)
    {
        var style = DieStyle.Of(ground);
        foreach (var sign in signs.Concat(Enumerable.Range(1, HighestNumber).Select(number => $"{number}")).Append("blank"))
        {
            output.Picture($"art/signs/{ground}/{sign}", SignSize, SignSize, canvas =>
            {
                canvas.Translate(SignSize * 0.03f, 0);
                DicePainter.Slot(canvas, SignSize * 0.94f, sign, style);
            });
            var depth = Raster.Draw(FaceSize, FaceSize, canvas => DicePainter.DrawDepthMap(canvas, FaceSize, sign));
            foreach (var (name, edge) in (ReadOnlySpan<(string, bool)>)[("print", true), ("plain", false)])
            {
                var side = Raster.Draw(FaceSize, FaceSize, canvas => DicePainter.Face(canvas, FaceSize, sign, style, edge));
                output.Picture($"art/signs/{ground}/{sign}/{name}", side.Carved(depth));
            }
        }
    }
}
