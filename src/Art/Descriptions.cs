using System.Text.Json;
using System.Text.Json.Serialization;

namespace MORV.Art;

/// <summary>The files of the content folder that describe what to draw and to play. Each is found by its path without the extension.</summary>
internal sealed class Descriptions(string folder)
{
    private static readonly JsonSerializerOptions sm_reading = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        AllowOutOfOrderMetadataProperties = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) }
    };

    /// <summary>Returns the names of the descriptions in a folder and its subfolders, such as "pinlet" in "art/enemies".</summary>
    public IEnumerable<string> Names(string inFolder) =>
        Directory.EnumerateFiles(System.IO.Path.Combine(folder, inFolder), "*.json", SearchOption.AllDirectories)
            .Select(file => System.IO.Path.GetRelativePath(System.IO.Path.Combine(folder, inFolder), file).Replace('\\', '/')[..^".json".Length])
            .Order(StringComparer.Ordinal);

    public string Text(string path) =>
        File.Exists(FileOf(path)) ? File.ReadAllText(FileOf(path)) : throw new InvalidDataException($"{path}.json: there is no such file");

    public T Read<T>(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(Text(path), sm_reading) ?? throw new JsonException("the file is empty");
        }
        catch (JsonException fault)
        {
            throw new InvalidDataException($"{path}.json: {fault.Message}{ChoicesFor<T>(fault.Path)}", fault);
        }
    }

    /// <summary>Returns a text that lists the valid words if the field is an enum, otherwise an empty one.</summary>
    /// <param name="place">The field's JSON path, such as "$.hat".</param>
    private static string ChoicesFor<T>(string? place) =>
        typeof(T).GetProperties().FirstOrDefault(field => $"$.{field.Name}".Equals(place, StringComparison.OrdinalIgnoreCase))
            is { PropertyType.IsEnum: true } choice ? $" Write one of {string.Join(", ", Enum.GetNames(choice.PropertyType))}." : "";

    private string FileOf(string path) => System.IO.Path.Combine(folder, path + ".json");
}
