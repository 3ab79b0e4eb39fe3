using Newtonsoft.Json.Linq;

namespace MORV.Client;

/// <summary>Scales figures in a row down, all at the same rate, until no two neighbours hide each other.</summary>
public static class FigureRow
{
    /// <summary>
    /// How much of their combined width two neighbours need. Some overlap is fine: a lantern or a blade may reach behind the next figure.
    /// </summary>
    private const float NEEDED = 0.85f;

    /// <summary>Scales the figures on a screen.</summary>
    /// <param name="step">The distance between the feet of two neighbours.</param>
    /// <param name="rows">The figures of each row, from left to right.</param>
    public static void MakeRoom(float step, params IReadOnlyList<CharacterEntry>[] rows)
    {
        var scale = rows.Min(row => GetScale([.. row.Select((figure, place) => (place * step, figure.Reach))]));
        foreach (var figure in rows.SelectMany(row => row))
            figure.SetFigureScale(scale);
    }

    /// <param name="figures">From left to right: the position of the foot, and how far the figure extends to both sides of it.</param>
    /// <returns>1 if there is enough room for all figures at full size.</returns>
    public static float GetScale(IReadOnlyList<(float Foot, (float Left, float Right) Reach)> figures) => figures
        .Zip(figures.Skip(1), (left, right) => (right.Foot - left.Foot) / Math.Max(NEEDED * (left.Reach.Right + right.Reach.Left), float.Epsilon))
        .Prepend(1).Min();

    /// <param name="figure">The folder of the figure's pictures, such as "art/heroes/maud-lanternhand".</param>
    /// <param name="width">The width of the whole picture. If null, the size on the board is used, where the picture is one unit high.</param>
    public static (float Left, float Right) MeasureReach(string? figure, float? width = null)
    {
        if (Content.Load<JObject>($"{figure}/outline") is not { } outline)
            return default;
        List<float> across = [.. outline["lines"]!.SelectMany(line => line.Values<float>().Where((_, index) => index % 2 == 0))];
        var size = width ?? (float)outline["size"]!;
        return ((0.5f - across.Min()) * size, (across.Max() - 0.5f) * size);
    }
}
