/// <summary>Maps the content files to their ids and vice versa. Paths include the extension here.</summary>
/// <param name="builtIn">The source of the manifest that is shipped with the game.</param>
public sealed class AssetManifest(FileSource? builtIn = null)
{
    public const string MANIFEST_FOLDER = "Common/", MANIFEST_FILE = "AssetManifest";
    public const string MANIFEST_EXT_BINARY = ".bytes", MANIFEST_EXT_JSON = "JSON.txt";

    /// <summary>The file names, indexed by <see cref="ManifestType"/>. The same applies to the paths below.</summary>
    public static readonly IReadOnlyList<string> MANIFEST_FILES = [MANIFEST_FILE + MANIFEST_EXT_BINARY, MANIFEST_FILE + MANIFEST_EXT_JSON];

    public static readonly IReadOnlyList<string> MANIFEST_PATHS = [.. MANIFEST_FILES.Select(file => MANIFEST_FOLDER + file)];

    private readonly Dictionary<int, AssetPath> m_assetByID = [];
    private readonly Dictionary<AssetPath, int> m_idByName = [];
    private readonly Dictionary<string, int> m_idByObjectName = [];

    /// <summary>Called if two files have the same id, with the new path and the existing one. Returns false to keep the existing one.</summary>
    public static Func<AssetPath, AssetPath, bool>? OnAssetHashConflict { get; set; }

    /// <summary>The checksum of the bundle from which it was read, or 0 for the built-in manifest.</summary>
    public uint AssetCrc { get; set; }

    public int Count => m_assetByID.Count;

    public bool IsEmpty => Count == 0;

    public IEnumerable<KeyValuePair<AssetPath, int>> Entries => m_idByName;

    /// <summary>The file's id, or 0 if there is no such file.</summary>
    [PublicAPI] public int this[AssetPath path] => m_idByName.GetValueOrDefault(path);

    public AssetPath? this[int id] => m_assetByID.GetValueOrDefault(id);

    public static int GetAssetHashCode(AssetPath path) => HashAlgorithms.DJBHash(path.PathWithoutExtension);

    public bool IsAssetAvailable(int id) => m_assetByID.ContainsKey(id);

    /// <summary>Finds an id by the file's name, without folder and extension. If there are several, the last one added counts.</summary>
    public int IDOfObjectName(string name) => m_idByObjectName.GetValueOrDefault(name);

    /// <summary>Reads a file that is shipped with the game. Returns null if there is none.</summary>
    public byte[]? LoadAsset(AssetPath path) => builtIn?.ReadBytes(path.FactoryPath);

    /// <summary>Loads the built-in manifest. If it is missing or damaged, this one is empty afterwards.</summary>
    public void Load()
    {
        try
        {
            Load(LoadAsset(MANIFEST_PATHS[(int)ManifestType.BINARY]), ManifestType.BINARY);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Clear();
        }
    }

    /// <summary>Loads a manifest. If the file can't be read, this one is empty afterwards.</summary>
    public void Load(byte[]? file, ManifestType type)
    {
        Clear();
        try
        {
            var list = file is null ? null : type switch
            {
                ManifestType.BINARY => AMList.FromByteArray(file),
                ManifestType.JSON => ManifestFormat.FromJson<AMList>(file),
                _ => null,
            };
            foreach (var (id, path) in list?.items ?? [])
                Add(id, path, loading: true);
        }
        catch (Exception fault) when (ManifestFormat.IsDamage(fault))
        {
            Clear();
        }
    }

    /// <param name="loading">If false, the built-in manifest is loaded first if this one is empty.</param>
    public void Add(int id, AssetPath path, bool loading)
    {
        if (!loading)
            VerifyLoaded();
        var isConflict = this[id] is { } known && known != path && !(id == GetAssetHashCode(path) && id == GetAssetHashCode(known));
        if (isConflict && OnAssetHashConflict?.Invoke(path, this[id]!) is false)
            return;

        m_assetByID[id] = path;
        m_idByName[path] = id;
        m_idByObjectName[path.FileNameWithoutExtension] = id;
    }

    /// <param name="newID">The new id, or 0 to remove the path.</param>
    [PublicAPI]
    public void Update(AssetPath path, int newID)
    {
        Remove(path);
        if (newID != tid.NULL)
            Add(newID, path, loading: false);
    }

    public bool Remove(AssetPath path)
    {
        VerifyLoaded();
        return m_idByName.TryGetValue(path, out var id) && Remove(id, path);
    }

    [PublicAPI]
    public bool Remove(int id)
    {
        VerifyLoaded();
        return this[id] is { } path && Remove(id, path);
    }

    public void Clear()
    {
        m_assetByID.Clear();
        m_idByName.Clear();
        m_idByObjectName.Clear();
    }

    public AMList ToList() => new() { items = [.. m_idByName.Select(entry => new AMEntry(entry.Value, entry.Key))] };

    public void VerifyLoaded()
    {
        if (IsEmpty)
            Load();
    }

    private bool Remove(int id, AssetPath path)
    {
        m_assetByID.Remove(id);
        m_idByName.Remove(path);
        m_idByObjectName.Remove(path.FileNameWithoutExtension);
        return true;
    }
}
