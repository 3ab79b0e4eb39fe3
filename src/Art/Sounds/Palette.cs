namespace MORV.Art.Sounds;

/// <summary>What all sounds share: the materials, and how loud each group of sounds is.</summary>
internal sealed record Palette
{
    public required Dictionary<string, Material> Materials { get; init; }

    /// <summary>Loudness of each group in LUFS.</summary>
    public required Dictionary<string, double> Groups { get; init; }

    public Material Material(string name) => Materials.TryGetValue(name, out var found)
        ? found
        : throw new InvalidDataException($"material: '{name}' is not in palette.json");

    public double Group(string name) => Groups.TryGetValue(name, out var found)
        ? found
        : throw new InvalidDataException($"group: '{name}' is not in palette.json");
}
