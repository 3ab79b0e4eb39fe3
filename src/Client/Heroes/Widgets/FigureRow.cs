using Newtonsoft.Json.Linq;

namespace MORV.Client;

/// <summary>Figures that stand side by side. All become smaller, at the same rate, until no two neighbours hide each other.</summary>
public static class FigureRow
{
    /// <summary>Of what two neighbours are wide. A lantern or a blade may reach behind the next one: they belong together.</summary>
    private const float NEEDED = 0.85f;

    /// <summary>On a screen.</summary>
    /// <param name="step">From one foot to the next.</param>
    /// <param name="rows">Each from left to right.</param>
    public static void MakeRoom(float step, params IReadOnlyList<CharacterEntry>[] rows)
    {
        var scale = rows.Min(row => GetScale([.. row.Select((figure, place) => (place * step, figure.Reach))]));
        foreach (var figure in rows.SelectMany(row => row))
            figure.SetFigureScale(scale);
    }

    /// <param name="figures">From left to right: where the foot is, and how far the figure stands out to both sides of it.</param>
    /// <returns>1: there is room for all as they are.</returns>
    public static float GetScale(IReadOnlyList<(float Foot, (float Left, float Right) Reach)> figures) => figures
        .Zip(figures.Skip(1), (left, right) => (right.Foot - left.Foot) / Math.Max(NEEDED * (left.Reach.Right + right.Reach.Left), float.Epsilon))
        .Prepend(1).Min();

    /// <param name="figure">Its pictures, as "art/heroes/maud-lanternhand".</param>
    /// <param name="width">Of its whole picture; null: as it stands on the table, one unit high.</param>
    public static (float Left, float Right) MeasureReach(string? figure, float? width = null)
    {
        if (Content.Load<JObject>($"{figure}/outline") is not { } outline)
            return default;
        List<float> across = [.. outline["lines"]!.SelectMany(line => line.Values<float>().Where((_, index) => index % 2 == 0))];
        var size = width ?? (float)outline["size"]!;
        return ((0.5f - across.Min()) * size, (across.Max() - 0.5f) * size);
    }
}
