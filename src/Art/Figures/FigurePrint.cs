using System.Text.Json;

namespace MORV.Art;

/// <summary>Makes the files from which the game builds a paper figure: its print, and the outline along which it is cut out.</summary>
internal static class FigurePrint
{
    private const int Size = 640;

    /// <summary>How much of the picture's height an ordinary figure fills.</summary>
    private const float Share = 0.78f;

    /// <summary>Writes "print" and "outline" below the path. The outline's points are a flat list (x, y, x, y ...) from 0 to 1, with y up.</summary>
    public static void Make(Output output, string path, IFigure figure)
    {
        var print = Raster.Draw(Size, Size, canvas => Standee.Stand(canvas, figure, Size / 2, Size - 14, Size * Share));
        var cover = new byte[Size * Size];
        for (var i = 0; i < cover.Length; i++)
        {
            cover[(Size - 1 - i / Size) * Size + i % Size] = print.Pixels[i * 4 + 3];
            FillPaper(print.Pixels.AsSpan(i * 4, 4), Standee.Edge(figure));
        }

        // The lower left corner is white, so that parts with a plain colour instead of a print can use it.
        for (var y = Size - 8; y < Size; y++)
            print.Pixels.AsSpan(y * Size * 4, 8 * 4).Fill(255);
        output.Picture($"{path}/print", print);

        var lines = Outline.Trace(cover, Size)
            .Select(line => line.SelectMany(point => (double[])[Math.Round(point.X, 4), Math.Round(point.Y, 4)]));
        var foot = figure.IsFoe ? new SKColor(0x3A, 0x2B, 0x2A) : ThemeColors.Paint("brass").Shaded(0.25f);
        var outline = new
        {
            size = figure.Height / Share, stature = figure.Height, edge = Hex(Standee.Edge(figure)), foot = Hex(foot), lines,
        };
        output.Text($"{path}/outline.json", JsonSerializer.Serialize(outline));

        static string Hex(SKColor color) => $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}";
    }

    /// <summary>Continues the paper's colour beyond the cut, so that no background shows at the edge.</summary>
    private static void FillPaper(Span<byte> pixel, SKColor paper)
    {
        var mixed = paper.Mix(new(pixel[0], pixel[1], pixel[2]), pixel[3] / 255f);
        pixel[0] = mixed.Red;
        pixel[1] = mixed.Green;
        pixel[2] = mixed.Blue;
        pixel[3] = 255;
    }
}
