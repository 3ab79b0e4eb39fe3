using System.Collections.Concurrent;
using System.Text.Json;
using Newtonsoft.Json.Linq;

/// <summary>
/// Lists all content files with their ids, and opens templates, texts and data sheets. Paths have no extension: "heroes/maud-lanternhand".
/// Immutable: an update creates a new index. Safe on any thread.
/// </summary>
public sealed class ContentIndex
{
    private static readonly JsonReaderOptions sm_lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly Dictionary<string, int> m_ids = [];
    private readonly ConcurrentDictionary<int, string> m_paths = [];
    private readonly ConcurrentDictionary<string, bool> m_isTemplate = [];

    /// <param name="sources">The folders and archives with the files. If several contain the same file, the last one counts.</param>
    public ContentIndex(AssetManifest manifest, IReadOnlyList<FileSource> sources)
    {
        Manifest = manifest;
        Sources = sources;
        foreach (var (file, id) in manifest.Entries)
        {
            var path = file.PathWithoutExtension;
            m_ids[path] = id;
            m_paths.TryAdd(id, path);
        }
    }

    public AssetManifest Manifest { get; }

    public IReadOnlyList<FileSource> Sources { get; }

    /// <summary>A cache of parsed files, for programs that load the same templates for several games in a row. Null for no cache.</summary>
    public ConcurrentDictionary<string, JObject>? ParsedFiles { get; set; }

    /// <summary>The paths of all files: templates, layouts, pictures, sounds and others.</summary>
    public IEnumerable<string> Paths => m_ids.Keys;

    /// <summary>The paths of the templates, which are JSON files that name a class. The first iteration has to look into every JSON file.</summary>
    public IEnumerable<string> TemplatePaths => Paths.Where(IsTemplate);

    /// <summary>Error messages for files that have the same id as another.</summary>
    public IEnumerable<string> Clashes =>
        m_ids.Where(file => m_paths[file.Value] != file.Key).Select(file => $"{file.Key} has the same id as {m_paths[file.Value]}");

    /// <summary>Creates the index of the shipped content, using the manifest that was generated together with the pictures.</summary>
    public static ContentIndex OfShipped(string contentFolder, string artFolder)
    {
        FileSource[] sources = [FileSource.OfFolder(contentFolder), FileSource.OfFolder(artFolder)];
        var manifest = new AssetManifest(sources[^1]);
        manifest.Load();

        // Even without the manifest, the game must get far enough to report the problem.
        return manifest.IsEmpty ? Scan(sources) : new(manifest, sources);
    }

    /// <summary>Lists the actual files, and looks for an id in each JSON file. For writing the manifest, and for checks.</summary>
    public static ContentIndex Scan(params FileSource[] sources)
    {
        var manifest = new AssetManifest();
        var listed = new HashSet<string>();
        var files = sources.SelectMany(source => source.Files.Order(StringComparer.Ordinal));
        foreach (var file in files.Where(file => !BundleNames.IsGenerated(file)))
        {
            // A description file and the picture that is generated from it are one asset.
            var path = Path.ChangeExtension(file, null);
            if (listed.Add(path))
                manifest.Add(Peek(ReadBytes(sources, path + AssetPath.JSON_EXT)).Id ?? tid.Of(path), file, loading: true);
        }
        return new(manifest, sources);
    }

    public bool Has(string path) => m_ids.ContainsKey(path);

    /// <summary>Whether the file is a template, which means a JSON file that names a class.</summary>
    public bool IsTemplate(string path) => Has(path)
        && m_isTemplate.GetOrAdd(path, static (path, index) => Peek(index.ReadBytes(path + AssetPath.JSON_EXT)).IsTemplate, this);

    /// <summary>Returns the file's id. Also works if the file doesn't exist, so that a later error message can name it.</summary>
    public int IdOf(string path)
    {
        if (m_ids.TryGetValue(path, out var id))
            return id;
        id = tid.Of(path);
        m_paths.TryAdd(id, path);
        return id;
    }

    public string? PathOf(int id) => m_paths.GetValueOrDefault(id);

    /// <param name="file">The path with its extension.</param>
    /// <returns>Null if there is no such file, or if the path leads out of the content.</returns>
    public Stream? Open(string file) => SourceOf(Sources, file)?.Open(file);

    /// <inheritdoc cref="Open"/>
    public byte[]? ReadBytes(string file) => ReadBytes(Sources, file);

    /// <inheritdoc cref="Open"/>
    public string? ReadText(string file)
    {
        using var reader = Open(file) is { } stream ? new StreamReader(stream) : null;
        return reader?.ReadToEnd();
    }

    private static FileSource? SourceOf(IReadOnlyList<FileSource> sources, string file) =>
        sources.LastOrDefault(source => source.Has(file));

    private static byte[]? ReadBytes(IReadOnlyList<FileSource> sources, string file) => SourceOf(sources, file)?.ReadBytes(file);

    // PERF: this reader skips irrelevant parts without creating objects.
    private static (bool IsTemplate, int? Id) Peek(byte[]? json)
    {
        if (json is null)
            return default;

        (bool IsTemplate, int? Id) head = default;
        var reader = new Utf8JsonReader(json, sm_lenient);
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
            // The error will be reported when the file is loaded.
        }
        return head.IsTemplate ? head : default;
    }
}
