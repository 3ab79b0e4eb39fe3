using System.Text.Json;

namespace MORV.Art;

/// <summary>A texture that holds many small pictures, so that a whole landscape is one draw call. Its lower left cell is plain white.</summary>
internal sealed class PrintSheet
{
    private const int Columns = 8, Cell = 256;

    /// <summary>Each picture continues beyond its edges, so that neighbours don't bleed into it in smaller mipmaps.</summary>
    private const int Margin = 10, Inner = Cell - 2 * Margin;

    private readonly List<(string Name, Action<SKCanvas, float> Draw)> m_parts = [];

    /// <param name="draw">Draws the picture at the given size.</param>
    public void Add(string name, Action<SKCanvas, float> draw) => m_parts.Add((name, draw));

    /// <summary>Writes the texture, and next to it "-parts": the x, y, width and height of each picture, from 0 to 1 with y up.</summary>
    public void Save(Output output, string path)
    {
        var width = Columns * Cell;
        var height = (m_parts.Count / Columns + 1) * Cell;
        var places = new Dictionary<string, float[]>();
        output.Picture(path, width, height, canvas =>
        {
            canvas.Clear(SKColors.White);
            foreach (var (index, (name, draw)) in m_parts.Index())
            {
                float x = (index + 1) % Columns * Cell, y = (index + 1) / Columns * Cell;
                Put(canvas, x, height - Cell - y, Cell, draw);
                Put(canvas, x + Margin, height - Cell - y + Margin, Inner, draw);
                places[name] = [(x + Margin) / width, (y + Margin) / height, (float)Inner / width, (float)Inner / height];
            }
        });
        output.Text($"{path}-parts.json", JsonSerializer.Serialize(places));
    }

    private static void Put(SKCanvas canvas, float x, float y, float size, Action<SKCanvas, float> draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.ClipRect(SKRect.Create(size, size));
        draw(canvas, size);
        canvas.Restore();
    }
}
