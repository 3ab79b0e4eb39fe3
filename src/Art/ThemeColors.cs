using System.Text.Json;

namespace MORV.Art;

/// <summary>The theme's colours, for painters on any thread and without a running game.</summary>
internal static class ThemeColors
{
    private static readonly Dictionary<string, SKColor> sm_colors = [];

    public static SKColor Cream => Of("color.cream");
    public static SKColor Paper => Of("color.paper");
    public static SKColor PaperShade => Of("color.paperShade");
    public static SKColor Ink => Of("color.ink");
    public static SKColor InkSoft => Of("color.inkSoft");
    public static SKColor Dusk => Of("color.dusk");
    public static SKColor Gold => Of("color.gold");
    public static SKColor Amber => Of("color.amber");
    public static SKColor Health => Of("color.health");
    public static SKColor Danger => Of("color.danger");

    /// <summary>All colours as one text, for recipes. As sizes and fonts aren't part of it, changing them redraws nothing.</summary>
    public static string Recipe => string.Join(',', sm_colors);

    public static void Open(string theme)
    {
        using var file = JsonDocument.Parse(theme);
        Collect(file.RootElement, "");
    }

    /// <param name="path">Such as "dice.bone.body".</param>
    public static SKColor Of(string path) =>
        sm_colors.TryGetValue(path, out var color) ? color : throw new InvalidDataException($"theme.json has no colour \"{path}\"");

    /// <summary>Returns the names in a section, such as the kinds of "tile".</summary>
    public static IEnumerable<string> Names(string section) =>
        sm_colors.Keys.Select(path => path.Split('.')).Where(parts => parts[0] == section).Select(parts => parts[1]).Distinct();

    /// <summary>Returns a colour from the paint box that heroes, enemies, items and scenery share.</summary>
    public static SKColor Paint(string name) => Of($"paint.{name}");

    public static SKColor Element(string name) => Of($"element.{name}");

    public static SKColor Tile(string name) => Of($"tile.{name}");

    public static SKColor Land(string name) => Of($"land.{name}");

    private static void Collect(JsonElement section, string prefix)
    {
        foreach (var entry in section.EnumerateObject())
        {
            if (entry.Value.ValueKind == JsonValueKind.Object)
                Collect(entry.Value, $"{prefix}{entry.Name}.");
            else if (entry.Value.ValueKind == JsonValueKind.String && Engine.Color.TryParse(entry.Value.GetString()!, out var color))
                sm_colors[prefix + entry.Name] = color.ToSkia();
        }
    }
}
