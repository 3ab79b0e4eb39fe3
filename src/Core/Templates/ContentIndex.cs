using System.Collections.Concurrent;
using System.Text.Json;

/// <summary>Which files there are, and the id of each. A path has no extension: "heroes/maud-lanternhand".</summary>
public sealed class ContentIndex
{
    private static readonly JsonReaderOptions sm_lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly Dictionary<string, int> m_ids = [];
    private readonly HashSet<string> m_templates = [];
    private readonly ConcurrentDictionary<int, string> m_paths = [];
    private readonly List<string> m_clashes = [];

    /// <param name="builtFolder">Pictures and sounds that were made from descriptions; the service needs none.</param>
    public ContentIndex(string folder, string? builtFolder = null)
    {
        Folder = folder;
        foreach (var file in FilesIn(folder))
            Add(folder, file, file.EndsWith(".json") ? Peek(file) : default);
        foreach (var file in FilesIn(builtFolder))
            Add(builtFolder!, file, default);
    }

    public string Folder { get; }

    /// <summary>Of templates, layouts, pictures, sounds and all else.</summary>
    public IEnumerable<string> Paths => m_ids.Keys;

    /// <summary>The JSON files that name a class.</summary>
    public IReadOnlySet<string> TemplatePaths => m_templates;

    /// <summary>Files that have the same id as another.</summary>
    public IReadOnlyList<string> Clashes => m_clashes;

    public bool Has(string path) => m_ids.ContainsKey(path);

    /// <summary>Also for a path that leads nowhere, so that whoever misses the file later can name it.</summary>
    public int IdOf(string path)
    {
        if (m_ids.TryGetValue(path, out var id))
            return id;
        id = tid.Of(path);
        m_paths.TryAdd(id, path);
        return id;
    }

    public string? PathOf(int id) => m_paths.GetValueOrDefault(id);

    private static IEnumerable<string> FilesIn(string? folder) =>
        Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [];

    private void Add(string folder, string file, (bool IsTemplate, int? Id) head)
    {
        var path = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
        if (head.IsTemplate)
            m_templates.Add(path);
        var id = head.Id ?? tid.Of(path);
        if (m_ids.TryAdd(path, id) && !m_paths.TryAdd(id, path))
            m_clashes.Add($"{path} has the same id as {m_paths[id]}");
    }

    // PERF: every start looks into every file; this reader skips what it isn't asked for without making objects.
    private static (bool IsTemplate, int? Id) Peek(string file)
    {
        (bool IsTemplate, int? Id) head = default;
        var reader = new Utf8JsonReader(File.ReadAllBytes(file), sm_lenient);
        try
        {
            reader.Read();
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                head.IsTemplate |= reader.ValueTextEquals("$type") || reader.ValueTextEquals("$like");
                var isId = reader.ValueTextEquals("id");
                reader.Read();
                if (isId && reader.TokenType == JsonTokenType.Number)
                    head.Id = (int)reader.GetInt64();
                reader.Skip();
            }
        }
        catch (JsonException)
        {
            // Whoever loads the file reports the line.
        }
        return head.IsTemplate ? head : default;
    }
}
