using System.Text.Json;
using System.Text.Json.Serialization;

namespace MORV.Art;

/// <summary>The files of the content folder that say what to draw and to play, by path without extension.</summary>
internal sealed class Descriptions(string folder)
{
    private static readonly JsonSerializerOptions sm_reading = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        AllowOutOfOrderMetadataProperties = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) }
    };

    /// <summary>The names of the descriptions in a folder and below it, as "pinlet" in "art/enemies".</summary>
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

    /// <summary>For a field that takes one of a few words, these words.</summary>
    /// <param name="place">As "$.hat".</param>
    private static string ChoicesFor<T>(string? place) =>
        typeof(T).GetProperties().FirstOrDefault(field => $"$.{field.Name}".Equals(place, StringComparison.OrdinalIgnoreCase))
            is { PropertyType.IsEnum: true } choice ? $" It is one of {string.Join(", ", Enum.GetNames(choice.PropertyType))}." : "";

    private string FileOf(string path) => System.IO.Path.Combine(folder, path + ".json");
}
