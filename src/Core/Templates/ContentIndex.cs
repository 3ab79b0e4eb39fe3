using System.Collections.Concurrent;
using System.Text.Json;
using Newtonsoft.Json.Linq;

/// <summary>
/// Which files there are, the id of each, and where they lie: templates, texts and data sheets are all opened here.
/// A path has no extension: "heroes/maud-lanternhand". It never changes; an update gives a new one. Safe on any thread.
/// </summary>
public sealed class ContentIndex
{
    private static readonly JsonReaderOptions sm_lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly Dictionary<string, int> m_ids = [];
    private readonly ConcurrentDictionary<int, string> m_paths = [];
    private readonly ConcurrentDictionary<string, bool> m_isTemplate = [];

    /// <param name="sources">Of two that have a file, the later one counts.</param>
    public ContentIndex(AssetManifest manifest, IReadOnlyList<FileSource> sources)
    {
        (Manifest, Sources) = (manifest, sources);
        foreach (var (file, id) in manifest.Entries)
        {
            var path = file.PathWithoutExtension;
            m_ids[path] = id;
            m_paths.TryAdd(id, path);
        }
    }

    public AssetManifest Manifest { get; }

    public IReadOnlyList<FileSource> Sources { get; }

    /// <summary>Files as they were parsed, for who reads the same templates for one game after the other. Null: none are kept.</summary>
    public ConcurrentDictionary<string, JObject>? ParsedFiles { get; set; }

    /// <summary>Of templates, layouts, pictures, sounds and all else.</summary>
    public IEnumerable<string> Paths => m_ids.Keys;

    /// <summary>The JSON files that name a class. The first walk looks into every file.</summary>
    public IEnumerable<string> TemplatePaths => Paths.Where(IsTemplate);

    /// <summary>Files that have the same id as another.</summary>
    public IEnumerable<string> Clashes =>
        m_ids.Where(file => m_paths[file.Value] != file.Key).Select(file => $"{file.Key} has the same id as {m_paths[file.Value]}");

    /// <summary>The content as it comes with the game, by the list that was written with the pictures.</summary>
    public static ContentIndex OfShipped(string contentFolder, string artFolder)
    {
        FileSource[] sources = [FileSource.OfFolder(contentFolder), FileSource.OfFolder(artFolder)];
        var manifest = new AssetManifest(sources[^1]);
        manifest.Load();

        // Without its list the game must still get far enough to say what is wrong.
        return manifest.IsEmpty ? Scan(sources) : new(manifest, sources);
    }

    /// <summary>Lists the files themselves, and looks into each JSON file for an id: for writing the manifest, and for checks.</summary>
    public static ContentIndex Scan(params FileSource[] sources)
    {
        var (manifest, listed) = (new AssetManifest(), new HashSet<string>());
        var files = sources.SelectMany(source => source.Files.Order(StringComparer.Ordinal));
        foreach (var file in files.Where(file => !BundleNames.IsGenerated(file)))
        {
            // A description and the picture that is made of it are one asset.
            var path = Path.ChangeExtension(file, null);
            if (listed.Add(path))
                manifest.Add(Peek(ReadBytes(sources, path + AssetPath.JSON_EXT)).Id ?? tid.Of(path), file, loading: true);
        }
        return new(manifest, sources);
    }

    public bool Has(string path) => m_ids.ContainsKey(path);

    /// <summary>Whether it is a JSON file that names a class.</summary>
    public bool IsTemplate(string path) => Has(path)
        && m_isTemplate.GetOrAdd(path, static (path, index) => Peek(index.ReadBytes(path + AssetPath.JSON_EXT)).IsTemplate, this);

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

    /// <param name="file">With its extension.</param>
    /// <returns>Null: there is none, or the name leads out of the content.</returns>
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

    // PERF: this reader skips what it isn't asked for without making objects.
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
            // Whoever loads the file reports the line.
        }
        return head.IsTemplate ? head : default;
    }
}
